/*
 * Builds the card once in the container it is given; Show then sets the reason and the button's
 * action, and Hide puts the card away until it is needed again.
 */
using Kestova.Game.Ui;
using static Kestova.Game.Social.ISocialClient;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>A card in the middle of a screen that says why it is empty, with a button to try again.</summary>
sealed class TeamsTryAgain
{
    readonly Label reason = new(Theme.Body) { Lines = 0 };
    readonly Node card;
    /// <summary>
    /// Read only when the button is pressed, so the one button runs the action of the latest Show.
    /// </summary>
    Action? tryAgain;

    public TeamsTryAgain(Node container)
    {
        card = new("Try again", Layout.Size(860, 720))
        {
            new Panel(Surfaces.Popup),
            Icon(new("🕊️"), Layout.At(0.5f, 1, 200, 200).Move(0, -44)),
            Line(reason, Layout.Fill(56, 250, 56, 220), align: 0.5f),
            Buttons.Text(Text("ui_clubs_try_again"), Surfaces.Go, Layout.At(0.5f, 0, 500, 136).Move(0, 60), () => tryAgain?.Invoke()),
        };
        container.Add(card);
    }

    public void Show(Result result, Action again)
    {
        tryAgain = again;
        reason.LocalizedText = Text(result.IsConnectionFailure() ? "ui_clubs_no_connection" : "ui_clubs_disclaimer_generic");
        card.Active = true;
        // The container may have got more children since the card was added.
        card.MoveToFront();
        card.Appear();
    }

    public void Hide() => card.Active = false;
}
