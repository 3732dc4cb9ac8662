using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Albums;

/// <summary>An instant photo: a square picture on white paper, with its caption below.</summary>
public sealed class PhotoCard
{
    const float HeightToWidth = 1.28f, MarginShare = 0.05f, LargeWidth = 500;

    static readonly PanelStyle film = new() { Top = "#4B3F5C", Bottom = "#2E2640" };
    static readonly PanelStyle glare = new() { Top = Color.White, Bottom = Color.White };
    static readonly PanelStyle rimStyle = new() { Top = Color.Clear, Bottom = Color.Clear, Border = Color.White, BorderWidth = 8, Corner = 10 };

    readonly Node rim = new("Rim", Layout.Fill(-5)) { new Panel(rimStyle) { Touchable = false } };
    readonly RemoteImage image = new();
    readonly Label caption;
    readonly Panel cover = new(film) { Touchable = false };
    readonly Node coverNode, sign;

    public PhotoCard(float width)
    {
        var margin = width * MarginShare;
        var side = width - 2 * margin;
        caption = new((width < LargeWidth ? Theme.Small : Theme.Heading) with { LineHeight = 0.85f }) { Lines = 2, Touchable = false };
        sign = new("Sign", Layout.Fill(side / 3)) { new Picture((Sprite?)null) { Touchable = false } };
        coverNode = new("Cover", Layout.Fill()) { cover, sign };
        Node = new("Photo", Size(width))
        {
            new Panel(AlbumLook.Print) { Touchable = false },
            new Node("Picture", Layout.Top(side, margin).Move(0, -margin)) { image, coverNode, rim },
            new Node("Caption", Layout.Fill(margin, margin + side + 4, margin, margin)) { caption },
        };
        image.Picture.FitMode = FitMode.Stretch;
    }

    public Node Node { get; }

    /// <summary>A rim hides the jagged edge that the picture has when it is turned. One that lies straight is drawn faster without.</summary>
    public bool HasRim { get => rim.Active; set => rim.Active = value; }

    public static Layout Size(float width) => Layout.Size(width, width * HeightToWidth);

    public void Show(PhotoResource photo)
    {
        Reset(MergeLocalization.Localized(photo.name), isCovered: false);
        image.StartLoading(photo.GetSprite());
    }

    /// <summary>Shows dark film with a sign on it.</summary>
    public void ShowBlank(string picture)
    {
        Reset("", isCovered: true);
        image.StartLoading(null);
        sign.Get<Picture>()!.Sprite = Stage.Current.Pictures[picture];
    }

    /// <summary>Hides the photo under dark film until it is developed.</summary>
    public void Cover() => (coverNode.Active, caption.Alpha) = (true, 0);

    /// <summary>Turns the picture white, and lets it come through slowly.</summary>
    public void Develop(float seconds)
    {
        (coverNode.Active, cover.Style, cover.Alpha) = (true, glare, 1);
        cover.FadeTo(0, seconds).Ease(Ease.InOutSine).OnDone(() => coverNode.Active = false);
        caption.FadeTo(1, seconds);
    }

    void Reset(LocalizedText words, bool isCovered)
    {
        Stage.Current.Tweens.StopAll(cover);
        (caption.LocalizedText, caption.Alpha, cover.Style, cover.Alpha) = (words, 1, film, 1);
        coverNode.Active = sign.Active = isCovered;
        image.Picture.Sprite = null;
    }
}
