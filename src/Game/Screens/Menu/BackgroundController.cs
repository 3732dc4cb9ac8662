using Kestova.Game.Content;

namespace Kestova.Game.Screens;

/// <summary>The picture of the current episode, which lies behind the board and in front of the village.</summary>
/// <param name="covered">The node behind it, which is deactivated while it is covered.</param>
public sealed class BackgroundController(Node covered) : Component
{
    const float Seconds = 0.3f;
    const string FirstEpisodeArt = "old gate";

    static readonly Color gray = new(0.9f, 0.9f, 0.9f, 1);

    readonly Group group = new() { Opacity = 0 };
    readonly Picture image = new(FirstEpisodeArt) { FitMode = FitMode.Cover };
    readonly BackgroundLoader loader = new(Stage.Pictures[FirstEpisodeArt]);

    /// <summary>The scenery of a field that has its own; null for the episode's picture.</summary>
    public Sprite? Override { get => image.Override; set => image.Override = value; }

    /// <summary>Shows the picture as soon as it is there, and the first episode's until then.</summary>
    public void SetupEpisodeArt(RemoteSprite? art)
    {
        if (art is null) return;
        loader.LoadSpriteForBG(art, sprite =>
        {
            image.Sprite = sprite;
            sprite.Prepare(Stage.Screen.Size.X);
        });
    }

    /// <inheritdoc cref="BackgroundLoader.LoadSpriteForPopup"/>
    public void LoadSpriteForPopup(RemoteSprite art, Action<Sprite?> complete) => loader.LoadSpriteForPopup(art, complete);

    /// <summary>Dims the picture behind the board.</summary>
    public void PaintGray() => image.TintTo(gray, Seconds);

    public void PaintWhite() => image.TintTo(Color.White, Seconds);

    public void Show()
    {
        Node.Active = true;
        FadeTo(1).OnDone(() => covered.Active = false);
    }

    public void Hide()
    {
        covered.Active = true;
        FadeTo(0).OnDone(() => Node.Active = false);
    }

    protected override void Created()
    {
        Node.Add(group);
        Node.Add(new Backdrop());
        Node.Add(new Node("Picture", Layout.Fill()) { image });
    }

    protected override void Destroyed() => loader.Unsubscribe();

    Tween FadeTo(float opacity)
    {
        Stage.Tweens.StopAll(group);
        return group.FadeTo(opacity, Seconds);
    }
}
