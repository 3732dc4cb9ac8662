/*
 * Builds the upper part of a team's card once and fills it with a team on each Show. The
 * constructor lays out the crest and texts, and below them one cell for each entry in the facts
 * table. Show then changes only the labels and the picture, so it can be called again whenever the
 * team's data change.
 */
using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>A team's crest, name and description, above a row of facts about it.</summary>
sealed class TeamSummary
{
    /// <summary>
    /// Limits both the description label and FitLines, which must agree. Two line breaks make three
    /// lines and are kept; a third break makes four, and then all breaks become spaces.
    /// </summary>
    const int MaxLines = 3;

    readonly Picture logoImg = new(TeamLogos.Names[0]);
    /// <summary>
    /// Name and description are written by players, so they are plain labels in which tags have no
    /// effect.
    /// </summary>
    readonly Label teamName = Plain(Theme.Heading), teamDescription = Plain(Theme.Faint, lines: MaxLines);
    readonly Label teamSize = new(Theme.Small), teamScore = new(Theme.Small), teamRequiredLevel = new(Theme.Small);
    readonly Label teamActivity = new(Theme.Small), teamType = new(Theme.Small);

    public TeamSummary()
    {
        (string Key, Label Value)[] facts =
        [
            ("ui_clubs_list_size", teamSize),
            ("ui_clubs_info_score", teamScore),
            ("ui_clubs_info_level", teamRequiredLevel),
            ("ui_clubs_info_activity", teamActivity),
            ("ui_clubs_info_type", teamType),
        ];
        var row = new Node("Facts", Layout.Bottom(150, 36));
        foreach (var (index, (key, value)) in facts.Index())
        {
            // Each cell takes an equal share of the width: of five, index 2 spans 0.4 to 0.6. The
            // float operands matter, since integer division would give 0 for each left edge.
            var (left, right) = (index / (float)facts.Length, (index + 1f) / facts.Length);
            row.Add(new Node(key, new(new(left, 0), new(right, 1), new(0.5f), default, new(-10, 0)))
            {
                new Panel(Surfaces.LightCell),
                Line(new(Theme.Faint, Text(key)), Layout.Fill(6, 14, 6, 78), align: 0.5f),
                Line(value, Layout.Fill(6, 70, 6, 18), align: 0.5f),
            });
        }

        Node = new("Summary", Layout.Top(446))
        {
            new Node("Title", Layout.Top(290))
            {
                Icon(logoImg, Layout.At(0, 1, 230, 230).Move(44, -40)),
                Line(teamName, Layout.Fill(300, 40, 110, 170)),
                Line(teamDescription, Layout.Fill(300, 116, 50, 14)),
            },
            row,
        };
    }

    public Node Node { get; }

    /// <summary>A description of many short lines runs on, or it would be shrunk until nobody can read it.</summary>
    static string FitLines(string text) => text.AsSpan().Count('\n') < MaxLines ? text : text.ReplaceLineEndings(" ");

    public void Show(ISocialTeam team)
    {
        // Load falls back to the first crest when the team's avatar is not a known name.
        logoImg.Sprite = TeamLogos.Load(team.avatar);
        (teamName.Text, teamDescription.LocalizedText) = (team.name, new(() => FitLines(team.description)));
        (teamSize.Text, teamScore.Text, teamRequiredLevel.Text) = ($"{team.count}/{team.size}", $"{team.score}", $"{team.levelRequired}");
        teamType.LocalizedText = Text(team.isPrivate ? "ui_clubs_info_type_private" : "ui_clubs_info_type_open");
        // Any activity other than low or high is shown as medium.
        teamActivity.LocalizedText = Text(team.activity switch
        {
            ISocialTeam.Activity.Low => "ui_clubs_info_activity_low",
            ISocialTeam.Activity.High => "ui_clubs_info_activity_high",
            _ => "ui_clubs_info_activity_medium",
        });
    }
}
