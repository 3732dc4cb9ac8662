using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Opens the popup that tells when seasons can be chosen.</summary>
public sealed class SeasonLockedPopupInit() : PopupInstantiateAsync<SeasonLockedPopupView>(static () => new SeasonLockedPopupView())
{
    public void Show() => GetView(static view => view.Show());
}
