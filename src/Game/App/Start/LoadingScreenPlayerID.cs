using Kestova.Game.Content;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.App;

/// <summary>The loading screen. It outlives the scene in which it was shown.</summary>
public sealed class LoadingScreenPlayerID : Component
{
    /// <summary>The draw order, above all other layers.</summary>
    const int Order = 1000;

    readonly ProgressBar bar = new();
    readonly Label labelLoading = new(Theme.Caption, "");
    readonly Group all = new();
    Tween? filling;
    float maxProgressTarget;

    LoadingScreenPlayerID() { }

    /// <summary>The loading screen that is shown, if any.</summary>
    public static LoadingScreenPlayerID? instance { get => field is { Exists: true } ? field : null; private set; }

    /// <summary>Shows the full-screen loading view with an empty progress bar.</summary>
    public static void Show()
    {
        instance?.Node.Destroy();
        instance = new();
        Stage.Root.Add(new Node("Loading screen") { instance });
        Stage.Application.BeginLoading();
    }

    /// <summary>Moves the bar to the target in that time. It never moves backwards.</summary>
    /// <param name="bytesTotal">0 while nothing is downloaded, which empties the size line.</param>
    public void UpdateTargetLoadProgress(float target, float timeInterval, long bytesLoaded = 0, long bytesTotal = 0)
    {
        labelLoading.Text = bytesTotal == 0 ? "" : MergeLocalization.GetLocalization("ui_loading_size", Megabytes(bytesLoaded), Megabytes(bytesTotal));
        if (target <= maxProgressTarget) return;
        maxProgressTarget = target;
        filling?.Stop();
        filling = bar.FillTo(target, timeInterval).Ease(Ease.OutQuart);
    }

    public void SetLoadProgress(float target)
    {
        filling?.Stop();
        bar.Value = target;
    }

    /// <summary>Fades out; the game behind it takes input at once.</summary>
    public void Hide()
    {
        instance = null;
        Stage.Application.EndLoading();
        all.BlocksInput = false;
        all.FadeTo(0, 0.2f).Ease(Ease.OutCirc).OnDone(Node.Destroy);
    }

    internal static void ResetAll() => instance = null;

    protected override void Created()
    {
        Node.Add(new Canvas(new(Theme.Width, Theme.Height)) { Order = Order });
        Node.Add(all);
        Node.Add(Village.BuildStill());
        Node.Add(new Node("Name", Layout.At(0.5f, 1, 1100, 300).Move(0, -300)) { new Label(Theme.Logo, "Cobble Ford") });
        Node.Add(new Node("Tips", Layout.At(0.5f, 1, 940, 380).Move(0, -680)) { new LoadingScreenVisualTips() });
        var hedgehog = Hedgehog.Cheerful(Layout.At(0.5f, 0, 460, 460).Move(0, 520));
        Node.Add(hedgehog.Node);
        Node.Add(new Node("Bar", Layout.At(0.5f, 0, 900, 76).Move(0, 330)) { bar });
        Node.Add(new Node("Size", Layout.At(0.5f, 0, 900, 76).Move(0, 330)) { labelLoading });
        Node.Add(new Node("Hint", Layout.At(0.5f, 0, 1100, 110).Move(0, 190)) { new LoadingScreenTexts() });
        Node.Add(Small(MergeLocalization.Localized("ui_settings_player_id", UserIdentifiers.userId), 0));
        Node.Add(Small($"{ApplicationValues.version}.{ApplicationValues.buildNumber}", 1));
    }

    static long Megabytes(long bytes) => (bytes + 500_000) / 1_000_000;

    static Node Small(LocalizedText text, float side) =>
        new("Small print", Layout.At(side, 0, 900, 50).Move(24 - 48 * side, 20)) { new Label(Theme.Caption, text) { Align = new(side, 0.5f) } };
}
