namespace Kestova.Game.Ui;

/// <summary>The view of <see cref="NativePopup"/>.</summary>
sealed class MessageDialog : StandaloneDialog
{
    /// <summary>A longer message is set smaller instead of making the dialog higher than the screen.</summary>
    const int LongMessage = 400, LongMessageHeight = 1100;

    readonly Question question;
    readonly Action closed;

    MessageDialog(Question question, Action closed)
    {
        (this.question, this.closed) = (question, closed);
        var message = new Label(Theme.Body, question.Message) { IsPlain = true, Lines = 0, Touchable = false };
        var yes = PopupParts.Continue(question.Yes, () => Answer(question.OnYes));
        Frame = PopupFrame.Column(
            question.Title,
            null,
            question.Message.Length > LongMessage ? new("Text", Layout.Top(LongMessageHeight, 20)) { message } : PopupParts.Text(message),
            question.No is null ? yes : PopupParts.Pair(PopupParts.Dismiss(question.No, () => Answer(question.OnNo)), yes));
    }

    public static Node Build(Question question, Action closed) => Build("Dialog", new MessageDialog(question, closed));

    public override bool HandleBack()
    {
        Answer(question.OnNo);
        return true;
    }

    void Answer(Action? answer) => Close(closed + answer);

    /// <param name="No">Null for a message with one button.</param>
    public sealed record Question(string Title, string Message, string Yes, string? No, Action? OnYes, Action? OnNo);
}
