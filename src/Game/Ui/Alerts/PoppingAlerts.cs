/*
 * Turns the alerts raised on UIPoppingAlert into short-lived messages on its own node. Created
 * subscribes to both static events of that class and Destroyed unsubscribes. A typed alert goes
 * through Show, which looks up its text key and arguments, while a custom text goes through
 * ShowText. Both end in Pop, which builds the message, sizes its plate to the text, places it and
 * animates it until it is destroyed. Messages keep no shared state, so several can be on screen at
 * once.
 */
using System.Numerics;
using Kestova.Game.Content;

namespace Kestova.Game.Ui;

/// <summary>Shows the messages of <see cref="UIPoppingAlert"/> on the top layer, without blocking input.</summary>
public sealed class PoppingAlerts : Component
{
    /// <summary>
    /// The rise and fade times apply at a factor of 1, so the shortest message lasts 1.75 + 0.5 =
    /// 2.25 seconds.
    /// </summary>
    const float Width = 900, Height = 160, Rise = 130, RiseSeconds = 1.75f, FadeSeconds = 0.5f;

    /// <summary>A text that takes longer to read stays longer.</summary>
    const float LettersPerSecond = 15;

    static readonly TextStyle style = Theme.Caption with { Size = Theme.Heading.Size };

    /// <summary>
    /// Text keys by alert type. A type without an entry shows nothing and only logs an error, so a
    /// new alert needs a line here, and one in ArgumentsOf if its text takes arguments.
    /// </summary>
    static readonly Dictionary<AlertType, string> texts = new()
    {
        [AlertType.boardFull] = "ui_gameplay_board_full_text",
        [AlertType.wrongField] = "ui_inventory_wrong_field",
        [AlertType.socialUserNameLenghtError] = "ui_clubs_disclaimer_username_lenght",
        [AlertType.socialUserNameSymbolsError] = "ui_clubs_disclaimer_username_characters",
        [AlertType.socialUserNameWordsError] = "ui_clubs_disclaimer_username_profanity",
        [AlertType.socialIsLocked] = "ui_clubs_disclaimer_clubs_locked",
        [AlertType.socialTeamNameLengthError] = "ui_clubs_disclaimer_clubname_lenght",
        [AlertType.socialTeamNameSymbolsError] = "ui_clubs_disclaimer_clubname_characters",
        [AlertType.socialTeamNameWordsError] = "ui_clubs_disclaimer_clubname_profanity",
        [AlertType.socialTeamDescriptionLengthError] = "ui_clubs_disclaimer_clubdescription_lenght",
        [AlertType.socialTeamDescriptionSymbolsError] = "ui_clubs_disclaimer_clubdescription_characters",
        [AlertType.socialTeamDescriptionWordsError] = "ui_clubs_disclaimer_clubdescription_profanity",
        [AlertType.socialTeamEnergyIsFull] = "ui_clubs_disclaimer_mailbox_energy_full",
        [AlertType.socialTeamNameAlreadyTaken] = "ui_clubs_disclaimer_clubname_taken",
        [AlertType.socialMailBoxFull] = "ui_clubs_disclaimer_mailbox_full",
        [AlertType.socialRequestCooldown] = "ui_clubs_disclaimer_energy_cooldown",
        [AlertType.socialChatMessageLengthError] = "ui_clubs_disclaimer_message_lenght",
        [AlertType.socialChatMessageSymbolsError] = "ui_clubs_disclaimer_message_characters",
        [AlertType.socialChatMessageWordsError] = "ui_clubs_disclaimer_message_profanity",
        [AlertType.socialGenericError] = "ui_clubs_disclaimer_generic",
        [AlertType.socialGenericJoinError] = "ui_clubs_disclaimer_join_generic",
        [AlertType.socialGenericLeaveError] = "ui_clubs_disclaimer_leave_generic",
        [AlertType.socialSearchClubError] = "ui_clubs_disclaimer_search",
        [AlertType.socialAlreadyInClub] = "ui_clubs_disclaimer_join_already_in",
        [AlertType.socialUserJoinClubFull] = "ui_clubs_disclaimer_join_full",
        [AlertType.socialClubUnavailable] = "ui_clubs_disclaimer_join_unvailable",
        [AlertType.socialMemberAlreadyHelped] = "ui_clubs_disclaimer_alredy_helped",
        [AlertType.socialLeaderJoinSmbClubFull] = "ui_clubs_disclaimer_club_full",
        [AlertType.socialRemoveLeaderError] = "ui_clubs_disclaimer_administration",
        [AlertType.socialChatSwitch] = "ui_clubs_disclaimer_chat_turnon",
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
        UIPoppingAlert.told += ShowText;
    }

    /// <summary>
    /// The events are static, so without this they would keep the component in memory and go on
    /// calling it after its node is gone.
    /// </summary>
    protected override void Destroyed()
    {
        UIPoppingAlert.shown -= Show;
        UIPoppingAlert.told -= ShowText;
    }

    void Show(Vector2 screenPos, AlertType type)
    {
        if (!texts.TryGetValue(type, out var key))
        {
            Log.Error(new InfoException($"Wrong Alert Type: {type}"));
            return;
        }

        var isAboutEnergy = type is AlertType.energyConsumptionBoosterOn or AlertType.energyConsumptionBoosterOff;
        // Energy messages and the locked slot hint stay at least 1.5 times as long: about 2.6
        // seconds of rising, then 0.75 of fading.
        Pop(screenPos, MergeLocalization.Localized(key, ArgumentsOf(type)), isAboutEnergy, isAboutEnergy || type is AlertType.offerSystemLockedSlot ? 1.5f : 1);
    }

    /// <summary>
    /// Values passed along with the text key; types not listed pass none. The unlock level is read
    /// anew for each alert, so a change to it shows from the next one on.
    /// </summary>
    static object[] ArgumentsOf(AlertType type) => type switch
    {
        AlertType.socialUserNameLenghtError or AlertType.socialTeamNameLengthError => [3, 15],
        AlertType.socialTeamDescriptionLengthError => [0, 90],
        AlertType.socialChatMessageLengthError => [1, 500, 2],
        AlertType.socialIsLocked => [UIPoppingAlert.socialUnlockLevel],
        _ => [],
    };

    void ShowText(Vector2 screenPos, string text) => Pop(screenPos, text, isAboutEnergy: false, 1.5f);

    /// <param name="factor">Multiplies the time that it stays.</param>
    void Pop(Vector2 screenPos, LocalizedText words, bool isAboutEnergy, float factor)
    {
        var label = new Label(style, words) { Lines = 2, Touchable = false };
        var (fading, plate) = (new Group(), new Node("Plate") { new Panel(Surfaces.Other) { Touchable = false } });
        var message = new Node("Message", Layout.Size(Width, Height)) { fading, plate, new Node("Words", Layout.Fill()) { label } };
        if (isAboutEnergy) plate.Add(new Node("Sign", Layout.At(0, 0.5f, 170, 170).Move(-10, 0)) { new Picture("energy") { Touchable = false } });
        Node.Add(message);
        var text = label.Fit().Area;
        // Needs the fitted text area. The plate adds 88 to the text's width, or 260 to make room
        // for the sign, and is at least 110 high: a text 50 high would give 94 and gets 110, one
        // 80 high gets 124.
        plate.Layout = Layout.Size(text.Width + (isAboutEnergy ? 260 : 88), Math.Max(text.Height + 44, 110));
        // Raises the factor until the rise alone lasts long enough to read the text. 60 letters
        // need 60 / 15 = 4 seconds, so the factor becomes 4 / 1.75, about 2.29; 20 letters give
        // only 0.76, so the caller's factor stands.
        factor = Math.Max(factor, label.Text.Length / LettersPerSecond / RiseSeconds);
        // Uses the width of the plate, which must have its layout by now, and not the full 900, so
        // a short message can stay closer to a touch near the edge.
        message.Position = Inside(Node.FromWorld(Stage.Screen.ToWorld(screenPos)), plate.Width);
        message.Scale = new(0.6f);
        message.ScaleTo(1, 0.25f).Ease(Ease.OutBack);

        // The fade waits for the rise to end, while the scaling above runs alongside the rise.
        // Both steps stretch with the factor.
        new Sequence(message)
            .Append(message.MoveBy(new(0, Rise), RiseSeconds * factor))
            .Append(fading.FadeTo(0, FadeSeconds * factor))
            .OnDone(message.Destroy);
    }

    /// <summary>Clamps the position so that the message stays on screen after it has risen.</summary>
    Vector2 Inside(Vector2 position, float width)
    {
        // Positions count from the node's middle, so this is how far the message may move either
        // way with 20 to spare. On a node of 1080 by 1920, a plate 600 wide has (1080 - 600) / 2 -
        // 20 = 220 across and (1920 - 160) / 2 - 20 = 860 up and down. A plate too wide for the
        // node gets 0 and is centred.
        var room = Vector2.Max(default, (Node.Size - new Vector2(width, Height)) / 2 - new Vector2(20));
        // Only the upper limit makes way for the rise: in the same example a message starts at 730
        // at most and ends at 860.
        return Vector2.Clamp(position, -room, room - new Vector2(0, Rise));
    }
}
