/*
 * Shows the player's own join request as a card in the team list. The list element holds the team,
 * whether it refused, and the actions; SetTeam puts them on the card and picks texts, background
 * and buttons by the refusal. A waiting request can be viewed or recalled, while a refused one has
 * no buttons. A recall goes from the card's button through the element, which lets one run at a
 * time.
 */
using Kestova.Game.Content;
using Kestova.Game.Social;
using Kestova.Game.Ui;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>The player's request to join a private team, waiting or refused.</summary>
/// <param name="recall">Takes the request back, and then calls its second argument.</param>
sealed class PrivateRequestScrollableElement(ISocialTeam team, bool denied, Action<ISocialTeam> view, Action<ISocialTeam, Action> recall)
    : ScrollableListElement<PrivateRequestElement>
{
    /// <summary>
    /// True from the tap until recall calls back, so repeated taps send one request. If the
    /// callback never came, this element would ignore further taps.
    /// </summary>
    bool isRecalling;

    /// <summary>
    /// The texts end 148 + 134 = 282 below the top, so 310 leaves 28 under them. The buttons take
    /// another 112 + 34 = 146 from the bottom, which needs the 440. Change these numbers together
    /// with the layouts below.
    /// </summary>
    protected internal override float GetHeight(float width) => denied ? 310 : 440;

    protected override PrivateRequestElement BuildView() => new();

    protected override void Fill(PrivateRequestElement card) => card.SetTeam(team, denied, () => view(team), Recall);

    void Recall()
    {
        if (isRecalling) return;
        isRecalling = true;
        recall(team, () => isRecalling = false);
    }
}

sealed class PrivateRequestElement : Component
{
    readonly Panel background = new(Surfaces.ReadyCard);
    readonly Picture logo = new(TeamLogos.Names[0]);
    readonly Label title = new(Theme.Heading), teamName = Plain(Theme.Number), description = new(Theme.Faint) { Lines = 3 };
    readonly Node buttons;
    Action? onViewClick, onRecallClick;

    /// <summary>
    /// The pair is kept in a field because SetTeam switches it on and off. Its handlers read the
    /// action fields at the tap, so they follow the latest SetTeam.
    /// </summary>
    public PrivateRequestElement()
    {
        buttons = PopupParts.Pair(
            PopupParts.Button(Text("ui_clubs_admin_view_button"), Surfaces.Other, ButtonRole.Other, () => onViewClick?.Invoke()),
            PopupParts.Button(Text("ui_clubs_info_recall_button"), Surfaces.Close, ButtonRole.Other, () => onRecallClick?.Invoke()));
        foreach (var button in buttons.Children) button.Height = 112;
        buttons.Layout = Layout.Bottom(112).Move(0, 34);
    }

    public void SetTeam(ISocialTeam team, bool denied, Action view, Action recall)
    {
        // A refused request reads ui_clubs_list_request_denied_header, _body and _description, a
        // waiting one the same three with info, so both sets of texts must exist.
        var key = $"ui_clubs_list_request_{(denied ? "denied" : "info")}";
        (onViewClick, onRecallClick, buttons.Active) = (view, recall, !denied);
        background.Style = denied ? Surfaces.Bubble : Surfaces.ReadyCard;
        logo.Sprite = TeamLogos.Load(team.avatar);
        teamName.Text = team.name;
        title.LocalizedText = Text($"{key}_header");
        description.Text = $"{MergeLocalization.GetLocalization($"{key}_body")}\n{MergeLocalization.GetLocalization($"{key}_description")}";
    }

    protected override void Created() => Node.Add(new Node("Request", Layout.Fill(12, 0, 12, 0))
    {
        new ReadingOrder(),
        background,
        Icon(logo, Layout.At(0, 1, 156, 156).Move(22, -30)),
        new Node("Texts", Layout.Fill(198, 0, 30, 0))
        {
            Line(title, Layout.Top(76).Move(0, -18)),
            Line(teamName, Layout.Top(60).Move(0, -90)),
            Line(description, Layout.Top(134).Move(0, -148)),
        },
        buttons,
    });
}
