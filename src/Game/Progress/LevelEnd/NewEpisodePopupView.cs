/*
 * Announces new levels and reports how the player left. Show clears the choice and picks the
 * picture; the play button and the frame's own closing both go through TryHide, and Hidden passes
 * the choice to Closed, which the service sets before Show.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>The popup that announces a newly available episode.</summary>
public sealed class NewEpisodePopupView : FramedPopup
{
    readonly Picture backgroundImage = new((Sprite?)null) { FitMode = FitMode.Cover, Touchable = false };
    bool goes;

    NewEpisodePopupView()
    {
        Frame = PopupFrame.Build(MergeLocalization.Localized("ui_new_episode_title"), new(1000, 1420), () => TryHide(), new Node("Content")
        {
            new Node("Place", Layout.Top(780, 60).Move(0, -20))
            {
                new Panel(Surfaces.Board),
                new Node("Window", Layout.Fill(26)) { new Mask(24), new Node("Art", Layout.Fill()) { backgroundImage } },
            },
            new Node("Words", Layout.Fill(20, 830, 20, 190)) { new Label(Theme.Heading, MergeLocalization.Localized("ui_new_episode_text")) { Lines = 0 } },
            Buttons.Text(MergeLocalization.Localized("ui_new_episode_button"), Surfaces.Go, Layout.At(0.5f, 0, 520, 150), OnPlayClicked),
        });
    }

    /// <summary>Called when the popup has closed, with whether the player chose to play the new levels.</summary>
    public Action<bool>? Closed { get; set; }

    public static Node Build() => new("New episode", Layout.Fill()) { new NewEpisodePopupView() };

    public override bool Show()
    {
        if (!base.Show()) return false;
        // Without this, a popup shown again could still report an earlier choice to play.
        goes = false;
        // Null when there is no current episode or it has no key art.
        backgroundImage.Sprite = GameState.CurrentEpisode?.keyart?.GetSprite();
        return true;
    }

    protected override void Hidden() => Closed?.Invoke(goes);

    /// <summary>
    /// Stays false if hiding is refused. It is stored only once TryHide returns, so Hidden must run
    /// after that to report true.
    /// </summary>
    void OnPlayClicked() => goes = TryHide();
}
