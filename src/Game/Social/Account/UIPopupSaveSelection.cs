/*
 * Shows two cards built by the nested Side, one for the device and one for the cloud, and runs the
 * action that belongs to the confirmed one. Fill must come before the popup is shown, since it
 * sets both the numbers and the two actions. A press on a card goes to Choose, which hides this
 * popup and opens the confirmation. A refusal there shows this popup again with the same content,
 * and a confirmation runs keepDevice or takeCloud.
 */
using System.Globalization;
using Kestova.Game.Economy;
using Kestova.Game.Ui;
using static Kestova.Game.Content.MergeLocalization;

namespace Kestova.Game.Social;

/// <summary>Shows this device's progress beside the cloud's. It closes only when one of them is chosen and confirmed.</summary>
public sealed class UIPopupSaveSelection : FramedPopup
{
    public const string DevicePicture = "💻", CloudPicture = "☁️";

    /// <summary>
    /// Two cards and the spacing of 24 take 884 across.
    /// </summary>
    const float CardWidth = 430, CardHeight = 800;

    readonly UIPopupSaveConfirmation confirmation = new();
    readonly Side local = new(), remote = new();

    /// <summary>
    /// Null until the first Fill, which replaces both together so that they belong to the same
    /// conflict.
    /// </summary>
    Action? takeCloud, keepDevice;

    public UIPopupSaveSelection() => Frame = PopupFrame.Column(
        Localized("ui_cloudsave_popup_conflict_header"),
        close: null,
        PopupParts.Text(Localized("ui_cloudsave_popup_conflict_body")),
        new Node("Sides", Layout.Top(CardHeight))
        {
            new Row { Spacing = 24 },
            local.Build(DevicePicture, "ui_cloudsave_popup_conflict_button_device", Surfaces.Go, () => Choose(isLocal: true)),
            remote.Build(CloudPicture, "ui_cloudsave_popup_conflict_button_cloud", Surfaces.Other, () => Choose(isLocal: false)),
        });

    /// <summary>A later conflict replaces the one that is shown.</summary>
    public void Fill(RemoteUserProfile profile, Action takeCloudAction, Action keepDeviceAction)
    {
        (takeCloud, keepDevice) = (takeCloudAction, keepDeviceAction);
        // The star row gets this player level; the card's heading gets numLevels.
        var experience = CurrencyManager.instance.expSystem.CurrentLevelNum;
        var (now, saved) = (Localized("ui_cloudsave_popup_conflict_current"), profile.GetDate());
        local.Fill(ProfileStorage.numLevels, experience, ProfileStorage.numCoins, ProfileStorage.numGems, now);
        // The invariant culture keeps the separators the same on every device. A profile without a
        // date leaves that line empty.
        remote.Fill(profile.level, profile.exp, profile.coins, profile.gems, saved?.ToString("yyyy/MM/dd HH:mm", CultureInfo.InvariantCulture) ?? "");
    }

    /// <summary>
    /// The back key leaves the popup open, since neither side would have been chosen.
    /// </summary>
    public override bool HandleBack() => false;

    protected override void Created()
    {
        base.Created();
        // Added beside this popup's node, not inside it, so that hiding the selection doesn't hide
        // the confirmation too. The node must already have a parent here.
        Node.Parent!.Add(new Node(nameof(UIPopupSaveConfirmation), Layout.Fill()) { confirmation });
    }

    /// <summary>The backdrop lies over the bar already.</summary>
    protected override void SetInactiveTopPanel() => CurrencyBarState.SetCustomTopPanel(Node, 1);

    /// <summary>The confirmation opens while this popup still closes, so that no waiting window slips in between.</summary>
    void Choose(bool isLocal)
    {
        if (!TryHide()) return;
        // The action is looked up when the answer comes, not when the card is pressed, so a Fill
        // in between decides which one runs. With isLocal false, a confirmation runs takeCloud,
        // while a refusal calls Show whichever card was pressed.
        confirmation.Show(isConfirmed => (!isConfirmed ? () => Show() : isLocal ? keepDevice : takeCloud)?.Invoke(), isLocal);
    }

    /// <summary>
    /// One card. Build lays it out once around labels that it keeps, and each Fill only changes
    /// their texts.
    /// </summary>
    sealed class Side
    {
        readonly Label level = new(Theme.Heading), date = new(Theme.Faint);
        readonly Label experience = Amount(), coins = Amount(), gems = Amount();

        public Node Build(string picture, string caption, PanelStyle surface, Action choose) => new(caption, Layout.Size(CardWidth, CardHeight))
        {
            new Panel(Surfaces.LightCell),
            new Node("Picture", Layout.Top(170).Move(0, -20)) { new Picture(picture) },
            new Node("Level", Layout.Top(76, 20).Move(0, -196)) { level },
            BuildRow("⭐", experience, 0),
            BuildRow("🪙", coins, 1),
            BuildRow("💎", gems, 2),
            new Node("Date", Layout.Bottom(52, 16).Move(0, 172)) { date },
            Buttons.Text(Localized(caption), surface, Layout.At(0.5f, 0, CardWidth - 44, 130).Move(0, 26), choose, ButtonRole.Other),
        };

        public void Fill(int levelNumber, int playerLevel, int coinCount, int gemCount, LocalizedText when)
        {
            (level.LocalizedText, date.LocalizedText) = (Localized("ui_cloudsave_popup_conflict_level", levelNumber), when);
            (experience.Text, coins.Text, gems.Text) = ($"{playerLevel}", $"{coinCount}", $"{gemCount}");
        }

        static Label Amount() => new(Theme.Number) { Align = new(1, 0.5f) };

        /// <summary>
        /// Rows are 76 high and 94 apart, which leaves a gap of 18: row 0 sits at -290, row 1 at
        /// -384 and row 2 at -478.
        /// </summary>
        static Node BuildRow(string picture, Label amount, int row) => new("Amount", Layout.Top(76, 50).Move(0, -290 - 94 * row))
        {
            new Panel(Surfaces.Pill),
            new Node("Picture", Layout.At(0, 0.5f, 84, 84).Move(-14, 2)) { new Picture(picture) },
            new Node("Number", Layout.Fill(84, 4, 30, 10)) { amount },
        };
    }
}
