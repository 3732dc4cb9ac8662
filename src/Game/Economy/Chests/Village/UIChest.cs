/*
 * Shows a progress chest as a village button with two looks, closed and ready, both built in the
 * constructor. All state is read from the chest passed in, so the view changes only when
 * UpdateState runs, which happens after a tap and when other code calls it. Init connects the tap,
 * and the subclasses supply the texts.
 */
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>A chest in the village, over a bar that tells how far it is. When it is ready it hops and shines.</summary>
public abstract class UIChest
{
    /// <summary>
    /// Also sets the blink's corner to a third of the height, about 25 for 76.
    /// </summary>
    const float ButtonHeight = 76;

    readonly IProgressChest chest;
    readonly ProgressBar bar = new();
    readonly Label counter = new(Theme.Caption) { Touchable = false };
    readonly Button button = new();
    readonly Node closedState, readyState;

    private protected UIChest(IProgressChest chest, string picture)
    {
        (this.chest, Picture) = (chest, picture);
        closedState = new("Closed", Layout.Fill())
        {
            BuildChest(),
            new Node("Progress", Layout.Bottom(54).Move(0, 8)) { bar },
            new Node("Counter", Layout.Bottom(70, 12)) { counter },
        };
        readyState = new("Ready", Layout.Fill())
        {
            Sunburst.Build(Layout.Size(340, 340).Move(0, 40), 16, alpha: 0.9f),
            new Node("Hopping", Layout.Fill()) { BuildChest(), IdleMotion.Hop(22) },
            new Node("Open", Layout.Bottom(ButtonHeight))
            {
                new ButtonFace(MergeLocalization.Localized("ui_chest_button_open"), Surfaces.Go),
                BlinkAnimation.Build(corner: ButtonHeight / 3),
            },
        };
        // Neither look is switched off here, so UpdateState has to run once to choose between
        // them.
        Node = new(picture, Layout.Size(212, 220)) { button, closedState, readyState };

        Node BuildChest() => new("Chest", Layout.At(0.5f, 1, 200, 200).Move(0, 14)) { new Picture(picture) };
    }

    public Node Node { get; }

    public string Picture { get; }

    /// <inheritdoc cref="IProgressChest.IsOn"/>
    public bool IsOn => chest.IsOn;

    public bool IsReady => chest.IsReady;

    /// <inheritdoc cref="IProgressChest.Target"/>
    public int Target => chest.Target;

    /// <inheritdoc cref="IProgressChest.Progress"/>
    public float Progress => chest.Progress;

    public abstract LocalizedText ChestName { get; }

    /// <summary>What opens it.</summary>
    public abstract LocalizedText ChestDescription { get; }

    /// <summary>The words on its bar.</summary>
    public abstract LocalizedText Counter { get; }

    /// <param name="explain">Called for a tap while it isn't ready.</param>
    public void Init(Action<UIChest> explain) => button.OnClick = () =>
    {
        if (IsReady) chest.Open();
        else explain(this);
        // StarsChest takes its stars in the callback it hands to the popup, so this refresh shows
        // the lower count only if that callback has already run.
        UpdateState();
    };

    public void UpdateState()
    {
        Node.Active = IsOn;
        // Returns before the texts are read, because StarsChest gives a Target of 0 while it is
        // off and the bar would read "7/0".
        if (!IsOn) return;
        (readyState.Active, closedState.Active) = (IsReady, !IsReady);
        (bar.Value, counter.LocalizedText) = (Progress, Counter);
    }
}

public sealed class UIStarsChest(StarsChest starsChest) : UIChest(starsChest, "star chest")
{
    public override LocalizedText ChestName => MergeLocalization.Localized("ui_chest_star_name");

    public override LocalizedText ChestDescription => MergeLocalization.Localized("ui_chest_star_not_ready", Target);

    /// <summary>
    /// The count isn't capped: 12 stars for a target of 10 read "12/10", while Progress stays at 1.
    /// </summary>
    public override LocalizedText Counter => $"{starsChest.starCount}/{Target}";
}

public sealed class UILevelChest(LevelChest levelChest) : UIChest(levelChest, "level chest")
{
    public override LocalizedText ChestName => MergeLocalization.Localized("ui_chest_level_name");

    public override LocalizedText ChestDescription => MergeLocalization.Localized("ui_chest_level_not_ready", Target);

    /// <summary>
    /// Names only the target; unlike the star chest, it shows no current count.
    /// </summary>
    public override LocalizedText Counter => MergeLocalization.Localized("ui_chest_level_description", Target);
}
