using Kestova.Game.Ui;

namespace Kestova.Game.Board;

/// <summary>An item cell with a caption and an optional info button.</summary>
public abstract class InfoPopupElement : Component
{
    const float CaptionHeight = 42;

    readonly AsyncPicture icon = new();
    readonly Picture link = new((Sprite?)null) { Touchable = false };
    readonly Button infoButton = new();
    readonly Node sign = InfoSign.Build(Layout.At(1, 1, 48, 50).Move(8, 8));

    private protected InfoPopupElement()
    {
        Plate = new("Plate", Layout.Fill())
        {
            new Panel(Surfaces.LightCell),
            new KeepAspectRatio(1),
            infoButton,
            new Node("Icon", Layout.Fill(14)) { icon.Picture },
            sign,
        };
        OpenInfo = null;
    }

    /// <summary>The info button, for tutorials to point at.</summary>
    public Node infoButtonRT => sign;

    private protected Node Plate { get; }

    private protected Label Caption { get; } = new(Theme.Small) { Touchable = false };

    /// <summary>The sign between this cell and the one before it, if there is any.</summary>
    private protected string? Link
    {
        set => link.Sprite = value is null ? null : Stage.Pictures[value];
    }

    /// <summary>The tap action; without one the info icon is hidden.</summary>
    private protected Action? OpenInfo
    {
        set
        {
            infoButton.OnClick = value;
            sign.Active = value is not null;
        }
    }

    public void Hide() => Node.Active = false;

    /// <summary>Lets a tutorial disable the info button.</summary>
    public void SetButtonInteractable(bool isInteractable) => infoButton.Interactable = isInteractable;

    protected override void Created()
    {
        Node.Add(new Node("Room", Layout.Fill(0, 0, 0, CaptionHeight)) { Plate });
        Node.Add(new Node("Link", Layout.At(0, 0.5f, 50, 50).Move(-35, CaptionHeight / 2)) { link });
        Node.Add(new Node("Caption", Layout.Bottom(CaptionHeight)) { Caption });
    }

    /// <param name="getSprite">Passes the sprite to a callback when it is loaded.</param>
    private protected void ShowPicture(Action<Action<Sprite?>> getSprite) => icon.Show(getSprite);

    private protected void ShowPicture(Sprite? sprite) => icon.Show(sprite);
}
