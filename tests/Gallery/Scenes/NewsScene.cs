/*
 * Opens one of two announcements over the village. Both builders hand Build an action, which
 * Opening runs on its own node once it is started. The coming soon popup is simply shown, while
 * the new episode popup has to be brought up by the game's own trigger, so its state is prepared
 * first.
 */
using Kestova.Engine;
using Kestova.Game.Config;
using Kestova.Game.Core;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>The popups that announce that there are no more levels, or new ones.</summary>
static class NewsScene
{
    public static Exhibit[] Exhibits =>
    [
        new("Coming soon", BuildComingSoon, 1),
        new("New episode", BuildNewEpisode, 1),
    ];

    public static Node BuildComingSoon() => Build(static node =>
    {
        var popup = new ComingSoonPopupInit();
        node.Add(popup);
        popup.Show();
    });

    public static Node BuildNewEpisode() => Build(static node =>
    {
        var pack = ResourcesPack.instance;
        var game = new GameState { bubblesConfig = pack.bubblesConfig, itemsPool = new() };
        // The game state joins the tree before its seasons are set up.
        node.Add(new Node("Rules") { game });
        game.SetupSeasonsConfig(pack.seasonsConfig, pack);
        // Poses as a player who had finished everything, which makes new episodes news; it must be
        // set before the trigger.
        DataStorage.SetBool(GameState.HAS_USER_FINISHED_ALL_CONTENT_ID, true, false);
        var news = new NewEpisodePopupService(static () => { }, static () => true);
        node.Add(news);
        // The service has to be listening before AppStart is called, or the call would pass it by.
        ModalWindowsPriorityManager.AddListener(news, ModalWindowsTriggerType.AppStart);
        ModalWindowsPriorityManager.CallTrigger(ModalWindowsTriggerType.AppStart);
    });

    static Node Build(Action<Node> open) => new("Screen", Layout.Fill()) { Village.Build(), new Opening(open) };

    sealed class Opening(Action<Node> open) : Component
    {
        protected override void Started()
        {
            open(Node);
        }
    }
}
