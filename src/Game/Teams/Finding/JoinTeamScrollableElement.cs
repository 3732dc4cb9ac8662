/*
 * Shows one team as a row of fixed height in a scrollable list. The list element holds the team
 * and the view action; the row is built empty and gets its content through Fill and Setup. A tap
 * on the row's button runs through onClick back to the view action, with that team.
 */
using Kestova.Game.Content;
using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>One team in the list.</summary>
sealed class JoinTeamScrollableElement(ISocialTeam team, Action<ISocialTeam> view) : ScrollableListElement<JoinTeamPoolElement>
{
    protected internal override float GetHeight(float width) => 196;

    protected override JoinTeamPoolElement BuildView() => new();

    protected override void Fill(JoinTeamPoolElement row) => row.Setup(team, () => view(team));
}

sealed class JoinTeamPoolElement : Component
{
    readonly Picture logo = new(TeamLogos.Names[0]);
    readonly Label teamName = Plain(Theme.Heading), details = new(Theme.Faint), villagers = new(Theme.Faint, new(ComputerMark));
    Action? onClick;

    /// <summary>
    /// Writes all the content on each call, so a row filled again keeps nothing of an earlier team,
    /// such as the lock of a private one.
    /// </summary>
    public void Setup(ISocialTeam team, Action click)
    {
        onClick = click;
        logo.Sprite = TeamLogos.Load(team.avatar);
        teamName.Text = team.name;
        details.Text = MemberCount(team)
            + (team.isPrivate ? $"   🔒 {MergeLocalization.GetLocalization("ui_clubs_info_type_private")}" : "");
        villagers.On = team.hasVillagers;
    }

    /// <summary>
    /// The button reads onClick only when tapped, so a later Setup redirects it without building
    /// the row again.
    /// </summary>
    protected override void Created() => Node.Add(new Node("Team", Layout.Fill(12, 0, 12, 0))
    {
        new ReadingOrder(),
        new Panel(Surfaces.Card),
        Icon(logo, Layout.At(0, 0.5f, 156, 156).Move(22, 4)),
        Line(teamName, Layout.Fill(198, 14, 290, 112)),
        Line(details, Layout.Fill(198, 80, 290, 66)),
        Line(villagers, Layout.Fill(198, 126, 290, 20)),
        Buttons.Text(Text("ui_clubs_admin_view_button"), Surfaces.Other, Layout.At(1, 0.5f, 250, 112).Move(-28, 4), () => onClick?.Invoke()),
    });
}
