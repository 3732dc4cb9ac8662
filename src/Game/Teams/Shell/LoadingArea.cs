using Kestova.Game.Ui;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Teams;

/// <summary>
/// Runs the queries of one part of a screen: a spinner while it waits, and a card to try again when it fails. Only the answer to
/// the latest query counts.
/// </summary>
sealed class LoadingArea(Node container)
{
    const float LOADING_TIMEOUT = 30;

    readonly LoadingIndicator loadingIndicator = new();
    TeamsTryAgain? tryAgainView;
    int latest;

    public bool IsLoading { get; private set; }

    public void Load<T>(Action<Action<Result, T?>> query, Action<T> show) where T : class
    {
        var own = ++latest;
        IsLoading = true;
        tryAgainView?.Hide();
        loadingIndicator.HideAndShow(container, LOADING_TIMEOUT, () => Answer(new(ResultCode.FailureInternet), null));
        query(Answer);

        void Answer(Result result, T? answer)
        {
            if (own != latest || !container.Exists) return;

            Cancel();
            if (result.succeed && answer is not null) show(answer);
            else (tryAgainView ??= new(container)).Show(result, () => Load(query, show));
        }
    }

    public void Cancel()
    {
        latest++;
        IsLoading = false;
        loadingIndicator.Hide();
        tryAgainView?.Hide();
    }
}
