using Kestova.Game.Config;
using Kestova.Game.Content;
using Kestova.Game.Economy;

namespace Kestova.Game.App;

/// <summary>Gets ready what every feature relies on. It comes with the first scene, at each start of the game.</summary>
public sealed class ApplicationLoader : Component
{
    protected override void Created()
    {
        ProfileStorage.Init();
        ResourcesPack.randomChestsPoolConfig = new();
        var pack = ResourcesPack.Load();
        pack.Init();
        CurrencyManager.Init();
        MergeLocalization.Init(LocalizationTable.Read(pack.localizationTableDefault));
        EngineEventsHelper.onApplicationPaused.Add(AppPause, addLast: true);
    }

    protected override void Started() => Run(Load());

    static IEnumerator<Wait> Load()
    {
        var values = new FlexValuesInitializator(new ValuesContainerDefault(ValuesContainerDefaultData.Load()), StartWaits.Local);
        yield return Wait.For(values.OnStart(TryAgainSoon));
        new BalanceSetManager(ResourcesPack.instance).TryApply();
    }

    static IEnumerator<Wait> TryAgainSoon()
    {
        yield return Wait.RealSeconds(1);
    }

    /// <summary>Comes after all other handlers, since most of them store something.</summary>
    static void AppPause() => DataStorage.Save(true);
}
