using Kestova.Game.App;
using Kestova.Game.Content;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Ui;
using Kestova.Services;

namespace Kestova.Game;

/// <summary>The game as a whole: puts its first scene on the stage.</summary>
public static class CobbleFord
{
    public static void Start(Stage stage, ICloudPlatform platform)
    {
        EngineEventsHelper.Init();
        JsonUtil.CaptureMainThread();
        DebugEx.CheckInitialized();
        CloudPlatformHelper.Start(platform);
        stage.Scenes.Add("Start", BuildMain);
        stage.Scenes.Add("Wait", static () => new Node("Wait") { new RemoteProfileApply() });
        stage.Scenes.Load("Start");
    }

    static Node BuildMain()
    {
        var (buyEnergy, playerLevel) = (new BuyEnergyPopup(), new ReputationPopupInit());
        var currencies = CurrencyBar.Build(buyEnergy.Show, playerLevel.Show);
        return new("Village")
        {
            new ApplicationLoader(),
            new SceneSounds(),
            new Canvas(new(Theme.Width, Theme.Height)),
            new Node("Screens", Layout.Fill())
            {
                Village.Build(),
                Helper(),
                new Node("Play", Layout.At(0.5f, 0, 460, 178).Move(-270, 180)) { new PlayButton(currencies) },
            },
            new Node("Popups", Layout.Fill()) { buyEnergy, playerLevel },
            currencies.Node,
            new Node("Alerts", Layout.Fill()) { new PoppingAlerts() },
        };
    }

    /// <summary>The hedgehog at the ford, who is glad of every visit.</summary>
    static Node Helper()
    {
        var hedgehog = new Hedgehog(Layout.At(0.5f, 0, 360, 360).Move(160, 150));
        hedgehog.Animator.SetFlag("Idle_full_energy", true);
        var speech = new SpeechBubble("");
        var words = new Node("Words", Layout.At(0.5f, 1, 560, 146).Move(-60, 130)) { speech };
        words.Scale = default;
        hedgehog.Node.Add(words);
        hedgehog.Node.Add(new Button(() =>
        {
            hedgehog.Animator.SetTrigger("Happy1");
            Stage.Current.Tweens.StopAll(words);
            speech.Text = MergeLocalization.GetLocalization("ui_consent_popup_header");
            new Sequence(words)
                .Append(words.ScaleTo(1, 0.25f).Ease(Ease.OutBack))
                .Wait(3)
                .Append(words.ScaleTo(0, 0.2f).Ease(Ease.InBack));
        }));
        return hedgehog.Node;
    }
}
