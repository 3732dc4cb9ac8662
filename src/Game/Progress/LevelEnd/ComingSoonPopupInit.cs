using Kestova.Game.Ui;

namespace Kestova.Game.Progress;

/// <summary>Opens the popup for players who have run out of levels.</summary>
public sealed class ComingSoonPopupInit() : PopupInstantiateAsync<ComingSoonPopup>(static () => new ComingSoonPopup())
{
    public void Show() => GetView(static view => view.Show());
}
