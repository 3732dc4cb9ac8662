/*
 * Builds the banner's node in the constructor and adds itself to it, so the caller can put the
 * node into the village straight away. Started then plays the entrance and hands over the shown
 * callback, which starts the rest period. Hide ends it, whether the cross or a change of
 * conditions calls it.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Ads;

/// <summary>A round banner at the lower left of the village, with a cross that sends it away.</summary>
sealed class CrossPromoDogEarElement : Component
{
    readonly PresenterScale presenter = new();
    readonly Action shown;
    bool isHidden;

    /// <param name="shown">Called when it has come in.</param>
    public CrossPromoDogEarElement(Action click, Action shown)
    {
        this.shown = shown;
        _ = new Node("Dog-ear", Layout.At(0, 0, 236, 236).WithPivot(0.5f, 0.5f).Move(30, 240))
        {
            new Node("Plate", Layout.Fill())
            {
                new Panel(Surfaces.Badge),
                new Button(click),
                new Node("Picture", Layout.Fill(44, 30, 44, 62)) { new Picture(CrossPromoPopup.Icon) { Touchable = false }, IdleMotion.Sway(4) },
                new Node("Name", Layout.Bottom(56, -6).Move(0, 14)) { new Label(Theme.Caption, MergeLocalization.Localized(CrossPromoPopup.TitleKey)) },
            },
            Buttons.Close(Layout.At(1, 1, 72, 76).Move(14, 14), Hide),
            presenter,
            this,
        };
    }

    /// <summary>
    /// Several events may call this, so repeats do nothing. A banner that isn't live, or whose
    /// presenter is still busy, is destroyed without the exit animation.
    /// </summary>
    public void Hide()
    {
        if (isHidden) return;
        isHidden = true;
        if (Node.IsLive && !presenter.inProgress) presenter.Hide(Node.Destroy);
        else Node.Destroy();
    }

    protected override void Started() => presenter.Show(shown);
}
