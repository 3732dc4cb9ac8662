using Kestova.Game.Board;
using Kestova.Game.Screens;

namespace Kestova.Analytics;

/// <summary>The screens by their names in analytics.</summary>
public enum EnumInteractionScreen
{
    Unknown,
    game_field,
    shop,
    hot_plates = 9,
    home_screen,
    social,
    social_chat,
    collections_tab,
    activity_tab,
}

/// <summary>Knows which of the open screens the player is looking at: the one that was activated last.</summary>
public static class ScreensTracker
{
    const string Unknown = nameof(EnumInteractionScreen.Unknown);

    static readonly List<(Component Screen, EnumInteractionScreen Kind)> uiList = [];

    static readonly Dictionary<string, FieldGroup> fields = [];

    /// <summary>Raised with the name of the screen that was left.</summary>
    public static event Action<string>? onActivityScreenChanged;

    /// <summary>The name of an <see cref="EnumInteractionScreen"/>; on the field of an activity, the name of its balance.</summary>
    public static string interactionsScreen { get; private set; } = Unknown;

    public static string interactionsScreenPrevious { get; private set; } = Unknown;

    public static void Activate(Component screen, EnumInteractionScreen kind)
    {
        uiList.RemoveAll(open => open.Screen == screen);
        uiList.Add((screen, kind));
        Check();
    }

    public static void Deactivate(Component screen)
    {
        uiList.RemoveAll(open => open.Screen == screen);
        Check();
    }

    /// <summary>Between two screens none is open, and the name stays.</summary>
    public static void Check()
    {
        if (uiList is not [.., var (_, kind)]) return;

        var field = GameplayInterfaceManager.currentFieldGroup;
        if (field.fieldBalance is { } balance) fields[balance] = field;
        ScreenChange(kind is EnumInteractionScreen.game_field ? NameOf(field) : kind.ToString());
    }

    /// <summary>The field of an activity that the player has visited under this screen name.</summary>
    public static FieldGroup? FieldOf(string screen) => fields.TryGetValue(screen, out var field) ? field : null;

    public static void ScreenChange(string? screen)
    {
        if (string.IsNullOrEmpty(screen)) screen = Unknown;
        if (screen == interactionsScreen) return;

        (interactionsScreenPrevious, interactionsScreen) = (interactionsScreen, screen);
        onActivityScreenChanged.Raise(interactionsScreenPrevious);
    }

    public static void ResetAll()
    {
        uiList.Clear();
        fields.Clear();
        interactionsScreen = interactionsScreenPrevious = Unknown;
        onActivityScreenChanged = null;
    }

    static string? NameOf(FieldGroup field) => field.Type switch
    {
        FieldGroup.FIELD_TYPE_SEASONS => nameof(EnumInteractionScreen.game_field),
        FieldGroup.FIELD_TYPE_SIDEJOBS or FieldGroup.FIELD_TYPE_WORKSHOPS => field.fieldBalance,
        _ => Unknown,
    };
}
