namespace Kestova.Game.Ui;

/// <summary>
/// Plain messages and questions in front of everything, in any scene, where a phone would show a dialog of its system.
/// They come one after the other, and each is answered once.
/// </summary>
public static class NativePopup
{
    static readonly Queue<MessageDialog.Question> questions = [];
    static MessageDialog.Question? asked;
    static Node? dialog;

    public static void ShowMessage(string title, string message, string yes, Action? actionYes = null)
    {
        Log.Info($"NativePopup.ShowMessage {title} {message}");
        Ask(new(title, message, yes, null, actionYes, actionYes));
    }

    /// <param name="actionNo">Also the answer of the back key.</param>
    public static void ShowDialog(string title, string message, string yes, string no, Action? actionYes, Action? actionNo)
    {
        Log.Info($"NativePopup.ShowDialog {title} {message}");
        Ask(new(title, message, yes, no, actionYes, actionNo));
    }

    /// <summary>Removes all dialogs unanswered.</summary>
    public static void UnsubscribeAll()
    {
        questions.Clear();
        asked = null;
        Interlocked.Exchange(ref dialog, null)?.Destroy();
    }

    /// <summary>A message that the player has yet to read isn't repeated.</summary>
    static void Ask(MessageDialog.Question question)
    {
        if (question == asked || questions.Contains(question)) return;
        questions.Enqueue(question);
        if (dialog is null) ShowNext();
    }

    static void ShowNext()
    {
        dialog = questions.TryDequeue(out asked) ? MessageDialog.Build(asked, ShowNext) : null;
        if (dialog is not null) Stage.Current.Root.Add(dialog);
    }
}
