using Kestova.Game.Content;
using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Teams;

/// <summary>The small pieces that the teams screens share.</summary>
static class TeamParts
{
    /// <summary>Marks villagers, whom the server plays.</summary>
    public const string ComputerSign = "🤖";

    const string MembersSign = "<sprite name=\"friends tab\">";

    static readonly string[] faces = ["🦊", "🐰", "🐻", "🐱", "🐶", "🐸", "🦉", "🐭", "🐷", "🐮", "🐔", "🐹"];

    public static string MemberCount(ISocialTeam team) => InReadingDirection($"{MembersSign} {team.count}/{team.size}");

    public static string ComputerMark() => $"{ComputerSign} {MergeLocalization.GetLocalization("ui_clubs_computer")}";

    /// <summary>Lets a line read in the direction of the player's language. By itself it reads in that of its first letter, which may be in a name.</summary>
    public static string InReadingDirection(string line) => Stage.Current.IsRightToLeft ? $"\u200F{line}" : line;

    public static LocalizedText Text(string key, params object?[] args) => MergeLocalization.Localized(key, args);

    /// <summary>A label for what players have written: tags in it are shown, not obeyed.</summary>
    public static Label Plain(TextStyle style, int lines = 1) => new(style) { IsPlain = true, Lines = lines };

    /// <param name="align">0 is the side where reading begins.</param>
    public static Node Line(Label label, Layout layout, float align = 0)
    {
        (label.Align, label.Touchable) = (new(align, 0.5f), false);
        return new("Text", layout) { label };
    }

    public static Node Icon(Picture picture, Layout layout)
    {
        picture.Touchable = false;
        return new("Picture", layout) { picture };
    }

    /// <summary>Accounts have no pictures, so each name gets an animal of its own.</summary>
    public static Sprite FaceOf(string userName) => Stage.Current.Pictures[faces[(uint)HashCodeUtil.GetStableStringHash(userName) % faces.Length]];

    public static void Alert(AlertType type) => UIPoppingAlert.ShowMessage(Stage.Current.Pointer.Position, type);

    public static bool IsConnectionFailure(this Result result) => result.code is ResultCode.FailureInternet or ResultCode.ServerNonAvailable;

    /// <summary>For actions that are refused before they start when no request could leave.</summary>
    public static bool CheckConnection(this SocialController controller)
    {
        if (!controller.socialClient.isReachable) Alert(AlertType.socialGenericError);
        return controller.socialClient.isReachable;
    }

    /// <summary>A list on a wooden tray.</summary>
    public static Node Tray(ScrollableDynamicList list, Layout layout) => new("Tray", layout)
    {
        new Panel(Surfaces.Board),
        new Node("List", Layout.Fill(18, 14, 18, 28)) { list },
    };

    public static ScrollableDynamicList NewList(bool inverted = false) => new(inverted) { Spacing = 18, StartIndent = 16, EndIndent = 16 };
}
