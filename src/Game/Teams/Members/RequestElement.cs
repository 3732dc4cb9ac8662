/*
 * Shows one join request as a row with a face, a name, a level and two buttons. TeamRequestSLE
 * keeps the request, and its Fill hands it to the view, whose Setup overwrites all that depends on
 * the user, so a view can be filled again. A tap goes through the view's callback to the element's
 * answer, which adds the user.
 */
using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>One player who wants to join.</summary>
/// <param name="answer">Gets whether they are accepted.</param>
sealed class TeamRequestSLE(ISocialUser user, Action<ISocialUser, bool> answer) : ScrollableListElement<RequestElement>
{
    public ISocialUser user { get; } = user;

    protected internal override float GetHeight(float width) => 194;

    protected override RequestElement BuildView() => new();

    protected override void Fill(RequestElement row) => row.Setup(user, accepts => answer(user, accepts));
}

sealed class RequestElement : Component
{
    readonly Picture face = new("🦊");
    readonly Label userName = Plain(Theme.Heading), lvlText = new(Theme.Faint);
    /// <summary>
    /// Read when a button is tapped, not when it is built, so the buttons follow the latest Setup;
    /// before the first one a tap does nothing.
    /// </summary>
    Action<bool>? answer;

    public void Setup(ISocialUser user, Action<bool> onAnswer)
    {
        (answer, face.Sprite, userName.Text) = (onAnswer, FaceOf(user.userName), user.userName);
        lvlText.LocalizedText = Text("ui_main_menu_button_play", user.level);
    }

    protected override void Created() => Node.Add(new Node("Request", Layout.Fill(12, 0, 12, 0))
    {
        new ReadingOrder(),
        new Panel(Surfaces.Card),
        Icon(face, Layout.At(0, 0.5f, 124, 124).Move(28, 4)),
        Line(userName, Layout.Fill(176, 24, 310, 92)),
        Line(lvlText, Layout.Fill(176, 100, 310, 36)),
        BuildButton("Decline", "cross", Surfaces.Close, -168, accepts: false),
        BuildButton("Accept", "tick", Surfaces.Go, -28, accepts: true),
    });

    /// <summary>
    /// At 120 wide and 140 apart, the two buttons leave a gap of 20.
    /// </summary>
    Node BuildButton(string name, string sign, PanelStyle surface, float x, bool accepts) => new(name, Layout.At(1, 0.5f, 120, 124).Move(x, 4))
    {
        new Panel(surface),
        new Button(() => answer?.Invoke(accepts)) { Role = ButtonRole.Final },
        Icon(new(sign), Layout.Fill(0, 0, 0, surface.EdgeHeight)),
    };
}
