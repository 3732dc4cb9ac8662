/*
 * Asks for the player's name in a popup and passes a valid one to saveName. Fill has to run before
 * each showing, as it sets the starting name, the place it was opened from and the callback for
 * closing. The button and the finished text field both lead to Continue, which checks the name and
 * hides the popup.
 */
using Kestova.Game.Ui;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>Asks for the name under which the player appears in teams.</summary>
public sealed class TeamCreateUserName : FramedPopup
{
    readonly CheckedField input = new("ui_clubs_name_header", TextRule.UserName, Layout.Top(120, 30));
    readonly Action<string> saveName;
    string placement = "";
    Action<bool>? hideCallback;
    bool nameChanged;

    public TeamCreateUserName(Action<string> saveName)
    {
        this.saveName = saveName;
        input.Field.Ended += how =>
        {
            if (how is EditEndReason.Done) Continue();
        };
        // The text names the same Min and Max that the field checks, so both follow a change of
        // the rule.
        Frame = PopupFrame.Column(
            Text("ui_clubs_name_header"),
            Dismiss,
            PopupParts.Picture("👋", 180),
            PopupParts.Text(Text("ui_clubs_name_body", TextRule.UserName.Min, TextRule.UserName.Max)),
            input.Node,
            PopupParts.Continue(Text("ui_clubs_save"), Continue));
    }

    /// <param name="closed">Told whether a name was saved.</param>
    public void Fill(string openedFrom, string currentName, Action<bool>? closed)
    {
        (placement, hideCallback, nameChanged) = (openedFrom, closed, false);
        input.Reset(currentName);
    }

    protected override void Shown() => input.Field.Write();

    protected override void Hidden()
    {
        // A failure still standing at closing means that the player gave up on a refused name, and
        // only that is reported.
        if (input.Failure is { } failure) EventEnterNameFailure.Send(input.Text, "user", placement, failure);
        hideCallback?.Invoke(nameChanged);
    }

    void Continue()
    {
        // A name that breaks the rule keeps the popup open, and nothing is saved unless the popup
        // agrees to hide.
        if (!input.Validate() || !TryHide()) return;
        nameChanged = true;
        saveName(input.Text);
    }
}
