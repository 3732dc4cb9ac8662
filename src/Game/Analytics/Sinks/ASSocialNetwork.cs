using Kestova.Services;

namespace Kestova.Analytics;

/// <summary>Tells the social network that the game was started. It carries no events.</summary>
public sealed class ASSocialNetwork(ISocialNetwork network) : IAnalyticsSystem
{
    public void Init(string userId) => EngineEventsHelper.StartRoutine(Activate());

    IEnumerator<Wait> Activate()
    {
        if (!network.IsInitialized)
        {
            var start = network.Initialize(static isShown => Stage.Current.Clock.Scale = isShown ? 1 : 0);
            yield return Wait.Until(() => start.IsCompleted);
        }

        if (network.IsInitialized) network.ActivateApp();
        else Log.Warning("The social network failed to initialise.");
    }
}
