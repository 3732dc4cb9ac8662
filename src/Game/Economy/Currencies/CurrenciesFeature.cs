using Kestova.Game.App;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Game.Economy;

/// <summary>Connects the currency bar to the interface locks, and tells the player when gems or coins are short.</summary>
public sealed class CurrenciesFeature : Feature
{
    public void Init()
    {
        Scene.Locks.Add(LockUIFlags.ExpBar, Scene.Currencies.Level);
        Scene.Locks.Add(LockUIFlags.EnergyBar, Scene.Currencies.Energy);
        Scene.Locks.Add(LockUIFlags.CoinsBar, Scene.Currencies.Coins);
        Scene.Locks.Add(LockUIFlags.GemsBar, Scene.Currencies.Gems);
        ExplainShortages();
    }

    static void ExplainShortages()
    {
        CurrencyManager.instance.gemsSystem.onNotEnoughGems += static (_, complete, notes, _) =>
        {
            UIPoppingAlert.ShowText(Stage.Current.Pointer.Position, notes.Length > 0 ? notes : MergeLocalization.GetLocalization("ui_top_up_description_buy_item"));
            complete(false);
        };
        CurrencyManager.instance.coinsSystem.onNotEnoughCoins += static () => UIPoppingAlert.ShowMessage(Stage.Current.Pointer.Position, AlertType.notEnoughCoins);
    }
}
