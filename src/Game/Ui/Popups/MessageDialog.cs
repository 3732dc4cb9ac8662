namespace Kestova.Game.Ui;

/// <summary>The view of <see cref="NativePopup"/>. It is no <see cref="FramedPopup"/>, since those need the main scene's sounds.</summary>
sealed class MessageDialog : Component, IBackHandler
{
    const int CanvasOrder = 1000;

    /// <summary>A longer message is set smaller instead of making the dialog higher than the screen.</summary>
    const int LongMessage = 400, LongMessageHeight = 1100;

    readonly Question question;
    readonly Action closed;
    readonly Node frame;
    bool isAnswered;

    MessageDialog(Question question, Action closed)
    {
        (this.question, this.closed) = (question, closed);
        var message = new Label(Theme.Body, question.Message) { IsPlain = true, Lines = 0, Touchable = false };
        var yes = PopupParts.GoOn(question.Yes, () => Answer(question.OnYes));
        frame = PopupFrame.Column(
            question.Title,
            null,
            question.Message.Length > LongMessage ? new("Text", Layout.Top(LongMessageHeight, 20)) { message } : PopupParts.Text(message),
            question.No is null ? yes : PopupParts.Pair(PopupParts.Dismiss(question.No, () => Answer(question.OnNo)), yes));
    }

    public int priority => int.MaxValue;

    PresenterBehaviour Presenter => frame.Get<PresenterBehaviour>()!;

    public static Node Build(Question question, Action closed) => new("Dialog")
    {
        new Canvas(new(Theme.Width, Theme.Height)) { Order = CanvasOrder },
        new MessageDialog(question, closed),
    };

    public bool HandleBack()
    {
        Answer(question.OnNo);
        return true;
    }

    protected override void Created()
    {
        Node.Add(frame);
        BackButtonListener.Register(this);
        OpenedPopupTracker.PopupOpened(Node, transparentPopup: false);
        Presenter.Show();
    }

    void Answer(Action? answer)
    {
        if (isAnswered || Presenter.inProgress) return;
        isAnswered = true;
        Presenter.Hide(() =>
        {
            BackButtonListener.UnRegister(this);
            OpenedPopupTracker.PopupHidden();
            Node.Destroy();
            closed();
            answer?.Invoke();
        });
    }

    /// <param name="No">Null for a message with one button.</param>
    public sealed record Question(string Title, string Message, string Yes, string? No, Action? OnYes, Action? OnNo);
}
