namespace Kestova.Game.Ui;

/// <summary>
/// A dialog in front of everything that opens when it is added and is destroyed when it closes. Unlike a <see cref="FramedPopup"/>
/// it needs no main scene.
/// </summary>
public abstract class StandaloneDialog : Component, IBackHandler
{
    const int CanvasOrder = 1000;

    bool isClosing;

    public int priority => int.MaxValue;

    /// <summary>Set by the constructor, from <see cref="PopupFrame"/>.</summary>
    protected Node Frame { get; init; } = null!;

    PresenterBehaviour Presenter => Frame.Get<PresenterBehaviour>()!;

    /// <summary>Removes them all unanswered. A game that starts over inside the program knows nothing of them.</summary>
    public static void ResetAll()
    {
        foreach (var dialog in Stage.Current.Root.AllBelow<StandaloneDialog>().ToArray()) dialog.Node.Destroy();
    }

    public abstract bool HandleBack();

    protected static Node Build(string name, StandaloneDialog dialog) =>
        new(name) { new Canvas(new(Theme.Width, Theme.Height)) { Order = CanvasOrder }, dialog };

    protected override void Created()
    {
        Node.Add(Frame);
        BackButtonListener.Register(this);
        OpenedPopupTracker.PopupOpened(Node, transparentPopup: false);
        Presenter.Show();
        Stage.Application.EndLoading();
    }

    /// <summary>Does nothing while the dialog is opening or closing.</summary>
    protected void Close(Action? closed = null)
    {
        if (isClosing || Presenter.inProgress) return;

        isClosing = true;
        Presenter.Hide(() =>
        {
            BackButtonListener.UnRegister(this);
            OpenedPopupTracker.PopupHidden();
            Node.Destroy();
            closed?.Invoke();
        });
    }
}
