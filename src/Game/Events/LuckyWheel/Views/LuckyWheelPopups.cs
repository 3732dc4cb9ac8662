/*
 * Builds the three popups around the wheel: the welcome, the rules and the finish. Their
 * constructors lay out the nodes, and Fill brings the welcome and the finish the data of a
 * particular wheel, so it has to run before they are shown. They change nothing in the record and
 * report back through events. The welcome and the finish share the same key art, and the finish
 * popup keeps its packs from Fill until it is hidden.
 */
using Kestova.Game.Economy;
using Kestova.Game.Ui;
using static Kestova.Game.Content.MergeLocalization;

namespace Kestova.Game.Events;

/// <summary>Announces a running wheel with the rewards of its milestones.</summary>
public sealed class LuckyWheelWelcomeView : FramedPopup
{
    readonly Countdown countdown = new();
    readonly Node rewards = PopupParts.Rewards();

    /// <summary>
    /// The button's action reads PlayClicked at the tap, so handlers can be added after
    /// construction. It raises the event without calling Dismiss, which leaves closing to the
    /// handler.
    /// </summary>
    public LuckyWheelWelcomeView() => Frame = PopupFrame.Column(
        Localized("ui_lucky_wheel_header"),
        Dismiss,
        BuildKeyArt(),
        PopupParts.Text(Localized("ui_lucky_wheel_welcome")),
        rewards,
        PopupParts.Countdown(countdown),
        PopupParts.Continue(Localized("ui_play"), () => PlayClicked?.Invoke()));

    public event Action? PlayClicked, onHide;

    public void Fill(LuckyWheelSaveData data, DateTime endUtc)
    {
        // Takes the rewards in the order of the milestones and doesn't look at claimedRewards, so
        // the list is the same however far the player has come.
        CommonRewardConverter.FillRewardElements(rewards, data.record.milestones.Select(static milestone => milestone.reward));
        countdown.CountTo(endUtc);
    }

    /// <summary>The host beside his wheel, in the tent.</summary>
    internal static Node BuildKeyArt() => new("Key art", Layout.Top(440, 10))
    {
        new Panel(LuckyWheelLook.Tent with { Corner = 40 }) { Touchable = false },
        new Node("Scene", Layout.Fill())
        {
            new Mask(40),
            Sunburst.Build(Layout.Size(1100, 1100).Move(130, -20), seconds: 72, alpha: 0.3f),
            new Node("Bunting", Layout.Top(140)) { new Picture("fair bunting") { Touchable = false } },
            new Node("Wheel", Layout.Size(370, 370).Move(130, -20)) { new Picture(LuckyWheelLook.Icon) { Touchable = false } },
            new Node("Ornament", Layout.Size(70, 70).Move(130, -22)) { new Picture(LuckyWheelLook.Ornament) { Touchable = false } },
            new Node("Spotlight", Layout.Size(760, 760).Move(-200, -80)) { new Picture("particles/glow.svg") { Tint = "#FFE27A" } },
            new Node("Host", Layout.At(0.5f, 0, 360, 360).Move(-200, -14)) { new Picture(LuckyWheelLook.Host) { Touchable = false } },
        },
    };

    protected override void Hidden() => onHide?.Invoke();
}

/// <summary>Says that the wheel has ended, and shows what was still owed.</summary>
public sealed class LuckyWheelFinishView : FramedPopup
{
    const string CLAIM_LOC_KEY = "ui_lucky_wheel_finished_popup_rewards_button";
    const string OKEY_LOC_KEY = "ui_lucky_wheel_finished_popup_no_rewards_button";

    readonly Label text = new(Theme.Body);
    readonly Node rewards = PopupParts.Rewards();
    readonly Node button;
    /// <summary>
    /// Kept from Fill for the flight in Hidden. It starts empty, so there is a valid list even
    /// before Fill.
    /// </summary>
    List<ItemPack> packs = [];

    /// <summary>
    /// The button is stored while the column is being built, because Fill has to change its
    /// caption. Until then it has the caption for no rewards.
    /// </summary>
    public LuckyWheelFinishView() => Frame = PopupFrame.Column(
        Localized("ui_lucky_wheel_header"),
        Dismiss,
        LuckyWheelWelcomeView.BuildKeyArt(),
        PopupParts.Text(text),
        rewards,
        button = PopupParts.Continue(Localized(OKEY_LOC_KEY), Dismiss));

    /// <summary>Raised when the popup is gone and its rewards have landed.</summary>
    public event Action? onHide;

    /// <param name="paid">What has been paid silently. It flies to the counters when the popup closes.</param>
    public void Fill(IEnumerable<ItemPack> paid)
    {
        packs = paid.Combine();
        // Has to come before the two texts below, which read rewards.Active to choose between the
        // wording with rewards and the one without.
        rewards.Active = packs.Count > 0;
        CommonRewardConverter.FillRewardElements(rewards, packs);
        text.LocalizedText = Localized(rewards.Active ? "ui_lucky_wheel_finished_rewards" : "ui_lucky_wheel_finished");
        // The caption belongs to a ButtonFace somewhere below the button's node. The lookup relies
        // on PopupParts.Continue building one, so a change there has to keep it.
        button.GetBelow<ButtonFace>()!.LocalizedText = Localized(rewards.Active ? CLAIM_LOC_KEY : OKEY_LOC_KEY);
    }

    /// <summary>
    /// The packs are already paid, so this is only the picture of it. They start from the rewards
    /// node that Fill has filled. onHide is handed over as the callback of the flight and not
    /// raised directly, so whatever follows the popup waits for the landing.
    /// </summary>
    protected override void Hidden() =>
        FlyingRewards.FlyPaid(rewards, packs.ConvertItemPackListToChestsItems(), EnumCurrencySourceType.FortuneWheel, () => onHide?.Invoke());
}

/// <summary>The wheel's rules.</summary>
public sealed class LuckyWheelFTUEPopupView : FramedPopup
{
    /// <summary>
    /// The token's picture depends on the seasonal skin and is read during construction, so a popup
    /// that is already built keeps the picture it started with.
    /// </summary>
    public LuckyWheelFTUEPopupView() => Frame = PopupFrame.Column(
        Localized("ui_rules_title"),
        Dismiss,
        BuildRule(LuckyWheelLook.Token, "ui_lucky_wheel_info_tokens"),
        BuildRule(LuckyWheelLook.Icon, "ui_lucky_wheel_info_spin"),
        BuildRule("moon chest", "ui_lucky_wheel_info_milestones"),
        BuildRule("energy", "ui_lucky_wheel_info_end"),
        PopupParts.Button(Localized("ui_continue"), Surfaces.Go, ButtonRole.Dismiss, Dismiss));

    /// <summary>
    /// The text is inset by 200 to leave room for the picture, which is 150 wide and moved in by
    /// 26. Neither the panel, the picture nor the label takes touches.
    /// </summary>
    static Node BuildRule(string picture, string key) => new("Rule", Layout.Top(210, 10))
    {
        new ReadingOrder(),
        new Panel(Surfaces.LightCell) { Touchable = false },
        new Node("Picture", Layout.At(0, 0.5f, 150, 150).Move(26, 0)) { new Picture(picture) { Touchable = false } },
        new Node("Text", Layout.Fill(200, 10, 20, 10))
        {
            new Label(Theme.Body, Localized(key)) { Lines = 0, Align = new(0, 0.5f), Touchable = false },
        },
    };
}
