/*
 * Shows one member as a row with place, face, name, rank, helps and level. The element holds the
 * data, and its Fill passes them to the view's Setup, which sets each changing part anew, so
 * nothing of an earlier member remains. A tap calls select with the user and the row's node, which
 * the team screen uses to place the tooltip.
 */
using Kestova.Game.Content;
using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Social.ISocialTeam;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>One member in a team's list.</summary>
/// <param name="isClient">Whether it is the player.</param>
/// <param name="select">Gets the row too, to point at it.</param>
sealed class TeamMemberScrollableElement(ISocialUser user, int position, Role role, bool isClient, Action<ISocialUser, Node> select)
    : ScrollableListElement<TeamMemberPoolElement>
{
    protected internal override float GetHeight(float width) => 170;

    protected override TeamMemberPoolElement BuildView() => new();

    protected override void Fill(TeamMemberPoolElement row) => row.Setup(user, position, role, isClient, () => select(user, row.Node));
}

sealed class TeamMemberPoolElement : Component
{
    static readonly string[] medals = ["🥇", "🥈", "🥉"];

    readonly Panel background = new(Surfaces.Card);
    readonly Button selectBtn = new();
    readonly Picture face = new("🦊");
    readonly Label memberPosition = new(Theme.Heading), memberName = Plain(Theme.Number), memberRole = new(Theme.Faint);
    readonly Label helpsCountValue = new(Theme.Number), memberLevelValue = new(Theme.Number);

    public void Setup(ISocialUser user, int position, Role role, bool isClient, Action onClick)
    {
        selectBtn.OnClick = onClick;
        background.Style = isClient ? Surfaces.ReadyCard : Surfaces.Card;
        face.Sprite = FaceOf(user.userName);
        // Positions start at 1: the first three give medals[0] to medals[2], and 4 gives "4". A
        // position of 0 would fall outside the array.
        memberPosition.Text = position <= medals.Length ? medals[position - 1] : $"{position}";
        memberName.Text = user.userName;
        var rank = role switch
        {
            Role.Leader => MergeLocalization.GetLocalization("ui_clubs_info_list_role_leader"),
            Role.CoLeader => MergeLocalization.GetLocalization("ui_clubs_info_list_role_coleader"),
            _ => "",
        };
        // Ordinary members have no rank text, so for a computer player Trim removes the space that
        // would otherwise come before the mark.
        memberRole.Text = (user.isComputer ? $"{rank} {ComputerMark()}" : rank).Trim();
        // The name moves up to 30 to make room for the rank below it, and sits near the middle at
        // 4 when that line is empty. Both cases are set because the row may have shown another
        // member.
        memberName.Node.Y = memberRole.Text == "" ? 4 : 30;
        (helpsCountValue.Text, memberLevelValue.Text) = ($"{user.helpsCount}", $"{user.level}");
    }

    protected override void Created() => Node.Add(new Node("Member", Layout.Fill(12, 0, 12, 0))
    {
        new ReadingOrder(),
        background,
        selectBtn,
        Line(memberPosition, Layout.At(0, 0.5f, 90, 100).Move(14, 4), align: 0.5f),
        Icon(face, Layout.At(0, 0.5f, 104, 104).Move(106, 4)),
        Line(memberName, Layout.Fill(226, 50, 340, 50)),
        Line(memberRole, Layout.Fill(226, 84, 340, 28)),
        Figure("ui_clubs_info_helps", helpsCountValue, -180),
        Figure("ui_clubs_info_member_level", memberLevelValue, -20),
    });

    /// <summary>
    /// The figures are 156 wide and 160 apart, which leaves a gap of 4 between helps and level.
    /// </summary>
    static Node Figure(string key, Label value, float x) => new(key, Layout.At(1, 0.5f, 156, 120).Move(x, 4))
    {
        Line(new(Theme.Faint, Text(key)), Layout.Top(52), align: 0.5f),
        Line(value, Layout.Bottom(68), align: 0.5f),
    };
}
