/*
 * Turns each UIPoppingAlert.shown event into a label that pops up at a screen position, rises,
 * fades and then destroys its own node. Messages don't know of each other, so several can be on
 * screen at once.
 */
using System.Numerics;
using Kestova.Game.Content;

namespace Kestova.Game.Ui;

/// <summary>Shows the messages of <see cref="UIPoppingAlert"/>, in front of everything and in nobody's way.</summary>
public sealed class PoppingAlerts : Component
{
    const float Width = 900, Rise = 130, RiseSeconds = 1, FadeSeconds = 0.5f;

    static readonly TextStyle style = Theme.Caption with { Size = Theme.Heading.Size };

    /// <summary>
    /// Localization keys. A type without an entry is logged as an error and shows nothing.
    /// </summary>
    static readonly Dictionary<AlertType, string> texts = new()
    {
        [AlertType.boardFull] = "ui_gameplay_board_full_text",
        [AlertType.wrongField] = "ui_inventory_wrong_field",
        [AlertType.energyConsumptionBoosterOn] = "ui_energy_booster_messange_on",
        [AlertType.energyConsumptionBoosterOff] = "ui_energy_booster_messange_off",
        [AlertType.offerSystemLockedSlot] = "ui_offer_locked_slot_hint",
        [AlertType.currentFiniteContainerIsOpening] = "ui_chest_opening_now",
        [AlertType.anotherFiniteContainerIsOpening] = "ui_limited_chest_opening",
        [AlertType.chargeableContainerEmptyBeforeMerging] = "ui_ch_cont_cant_merge",
        [AlertType.notEnoughCoins] = "ui_not_enough_coins",
        [AlertType.restorePurchasesSuccess] = "restore_purchases_success",
        [AlertType.restorePurchasesNothingToRestore] = "restore_purchases_nothing_to_restore",
        [AlertType.restorePurchasesError] = "restore_purchases_error",
    };

    protected override void Created()
    {
        Node.Add(new Group { BlocksInput = false });
        UIPoppingAlert.shown += Show;
    }

    /// <summary>
    /// The event is static and would otherwise keep this component alive and go on calling it.
    /// </summary>
    protected override void Destroyed() => UIPoppingAlert.shown -= Show;

    void Show(Vector2 screenPos, AlertType type)
    {
        if (!texts.TryGetValue(type, out var key))
        {
            Log.Error(new InfoException($"Wrong Alert Type: {type}"));
            return;
        }

        var label = new Label(style, MergeLocalization.GetLocalization(key)) { Lines = 2, Touchable = false };
        var message = new Node("Message", Layout.Size(Width, 160)) { label };
        Node.Add(message);
        message.Position = Node.FromWorld(Stage.Screen.ToWorld(screenPos));
        // How far the centre may move sideways with the text still 20 inside the edge. With a node
        // 1080 wide and text 600 wide, that is (1080 - 600) / 2 - 20 = 220. Text too wide for the
        // node gives 0, which centres it and keeps the lower bound of Clamp from exceeding the
        // upper.
        var room = Math.Max(0, (Node.Width - Math.Min(Width, label.Measure().X)) / 2 - 20);
        message.X = Math.Clamp(message.X, -room, room);
        message.Scale = new(0.6f);
        // Runs beside the sequence below, so the message grows while it is already rising.
        message.ScaleTo(1, 0.25f).Ease(Ease.OutBack);
        // These three stay longer: 1.5 seconds of rising and 0.75 of fading, against 1 and 0.5.
        var factor = type is AlertType.energyConsumptionBoosterOn or AlertType.energyConsumptionBoosterOff or AlertType.offerSystemLockedSlot ? 1.5f : 1;
        new Sequence(label)
            .Append(message.MoveBy(new(0, Rise), RiseSeconds * factor))
            .Append(label.FadeTo(0, FadeSeconds * factor))
            .OnDone(message.Destroy);
    }
}
