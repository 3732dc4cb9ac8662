using Kestova.Game.Ui;
using static Kestova.Game.Teams.TeamParts;

namespace Kestova.Game.Teams;

/// <summary>A question, by the middle that the keys of its four texts share.</summary>
/// <param name="Name">Of the member whom it is about.</param>
public sealed record TeamsQuestion(string Key, string Picture, string Name = "", string Yes = "yes", string No = "no")
{
    public static TeamsQuestion Leave => new("info_leave", "🚪");
}

/// <summary>Asks before a step that affects others. Closing it in any way but the red button means no.</summary>
public sealed class TeamsYesNoPopup : FramedPopup
{
    readonly Label title = new(Theme.Title);
    readonly Label messageText = Plain(Theme.Body);
    readonly Picture picture = new("🚪");
    readonly Node redButton, greenButton;
    Action? confirmed, answer;

    public TeamsYesNoPopup()
    {
        redButton = PopupParts.Button("", Surfaces.Close, ButtonRole.Final, Confirm);
        greenButton = PopupParts.Button("", Surfaces.Go, ButtonRole.Dismiss, Dismiss);
        Frame = PopupFrame.Column(
            title, Dismiss, PopupParts.Picture(picture, 200), PopupParts.Text(messageText), PopupParts.Pair(redButton, greenButton));
    }

    /// <summary>One of the two actions runs when the popup has closed, so it may ask the next question.</summary>
    public void Fill(TeamsQuestion question, Action onConfirmed, Action? onCancelled)
    {
        (confirmed, answer) = (onConfirmed, onCancelled);
        picture.Sprite = Stage.Pictures[question.Picture];
        title.LocalizedText = Text($"ui_clubs_{question.Key}_popup_header");
        messageText.LocalizedText = Text($"ui_clubs_{question.Key}_popup_body", question.Name);
        redButton.Get<ButtonFace>()!.LocalizedText = Text($"ui_clubs_{question.Key}_popup_{question.Yes}_button");
        greenButton.Get<ButtonFace>()!.LocalizedText = Text($"ui_clubs_{question.Key}_popup_{question.No}_button");
    }

    protected override void Hidden() => answer?.Invoke();

    void Confirm()
    {
        if (TryHide()) answer = confirmed;
    }
}
