namespace Kestova.Game.Ui;

/// <summary>Runs several presenters, each on its own node, at once, and is done when the last of them is.</summary>
public sealed class PresenterParallel(params PresenterBehaviour?[] presenters) : PresenterBehaviour
{
    public void FillPresenters(params PresenterBehaviour?[] others) => presenters = others;

    protected override Tween GetTweenShow() => Together(isShown: true);

    protected override Tween GetTweenHide() => Together(isShown: false);

    Sequence Together(bool isShown)
    {
        var all = new Sequence(Node);
        foreach (var presenter in presenters.OfType<PresenterBehaviour>()) all.Insert(0, presenter.CreateTween(isShown));
        return all;
    }
}
