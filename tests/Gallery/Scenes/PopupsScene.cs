using Kestova.Engine;
using Kestova.Game.Config;
using Kestova.Game.Content;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>What any screen may say or ask.</summary>
static class PopupsScene
{
    public static Exhibit[] Exhibits =>
    [
        new("Leaving", BuildQuit, 1),
        new("Alerts", BuildAlerts, 1),
        new("Waiting", BuildLoading, 1),
    ];

    public static Node BuildQuit()
    {
        Prepare();
        var quit = new ApplicationQuitPopupInit();
        Motions.After(0.05f, quit.Show);
        return new("Village", Layout.Fill()) { Village.Build(), new Node("Popups", Layout.Fill()) { quit } };
    }

    public static Node BuildAlerts()
    {
        Prepare();
        var screen = Stage.Current.Screen.Size;
        Motions.After(0.05f, () =>
        {
            UIPoppingAlert.ShowMessage(new(0, screen.Y * 0.3f), AlertType.anotherFiniteContainerIsOpening);
            UIPoppingAlert.ShowMessage(UIPoppingAlert.center, AlertType.energyConsumptionBoosterOn);
            UIPoppingAlert.ShowMessage(screen, AlertType.restorePurchasesError);
        });
        return new("Village", Layout.Fill()) { Village.Build(), new Node("Alerts", Layout.Fill()) { new PoppingAlerts() } };
    }

    public static Node BuildLoading()
    {
        var panel = new Node("Panel", Layout.Size(900, 900)) { new Panel(Surfaces.Card) };
        Motions.After(0.05f, () => new LoadingIndicator().Show(panel, 10));
        return new("Village", Layout.Fill()) { Village.Build(), panel };
    }

    static void Prepare() => MergeLocalization.Init(LocalizationTable.Read(ResourcesPack.Load().localizationTableDefault));
}
