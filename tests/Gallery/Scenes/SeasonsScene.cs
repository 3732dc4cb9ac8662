/*
 * Shows the season cards, the popup for a player who has no access yet, and the connection alert.
 * Build prepares a configuration with extra seasons, marks some levels as completed, wires a
 * SeasonsManager by hand and clicks its button. Prepare works on the shared ResourcesPack
 * instance, so what it fills in is not private to one page.
 */
using Kestova.Engine;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Gallery;

/// <summary>Season selection: its button, the cards, and the state before the first season is finished.</summary>
static class SeasonsScene
{
    /// <summary>
    /// Names of pictures for the added seasons' cards; the array's length also sets how many
    /// seasons are added.
    /// </summary>
    static readonly string[] laterSeasons = ["river banks", "white village", "🎡"];

    public static Exhibit[] Exhibits =>
    [
        new("Seasons", BuildCards, 1),
        new("Seasons locked", BuildLocked, 1),
        new("Connection alert", BuildAlert),
    ];

    public static Node BuildCards() => Build(completed: 6);

    public static Node BuildLocked() => Build(completed: 0);

    public static Node BuildAlert()
    {
        var scene = new Node("Start", Layout.Fill()) { Village.Build() };
        // The lambda looks the Runner up only when it fires, by which time the next statement has
        // added it. The alert's routine needs a component to run on.
        Motions.After(0.05f, () => scene.Get<Runner>()!.Run(UIAssetDeliveryAlert.Show(scene)));
        scene.Add(new Runner());
        return scene;
    }

    static Node Build(int completed)
    {
        var seasons = Prepare();
        var levels = seasons.config.seasonsList
            .SelectMany(static season => season.seasonEpisodes!.episodes)
            .SelectMany(static episode => episode.levels);
        // Levels are taken in the order of seasons and episodes, so 6 marks the first six and 0
        // marks none.
        foreach (var level in levels.Take(completed)) level.Completed = true;

        var button = SeasonsBtnController.Build(Layout.At(0, 1, 172, 200).Move(34, -330));
        // Only fills the manager's gameplayButton; it isn't added to the returned tree.
        var other = SeasonsBtnController.Build(Layout.At(0, 1, 172, 200));
        var popups = new Node("Popups", Layout.Fill());
        var locked = new SeasonLockedPopupInit();
        var manager = new SeasonsManager
        {
            lockedPopupInit = locked,
            mainMenuButton = button.Get<SeasonsBtnController>()!,
            gameplayButton = other.Get<SeasonsBtnController>()!,
            overlayPopupsContainer = popups,
            gameState = new() { bubblesConfig = new(), itemsPool = new() },
        };
        popups.Add(locked);
        // The order matters: the manager gets its configuration, is initialised, is told whether
        // selection is open, and only then is the button clicked. With completed at 0 the state is
        // disabled, which is what the locked page shows.
        Motions.After(0.05f, () =>
        {
            manager.SetSeasonsConfig(seasons);
            manager.Init(ResourcesPack.instance);
            manager.SetEnabledState(completed > 0);
            button.Get<Button>()?.Click();
        });
        return new("Village", Layout.Fill()) { Village.Build(), manager, button, popups };
    }

    /// <summary>The game's own season with three more behind it.</summary>
    static SeasonsConfig Prepare()
    {
        var pack = ResourcesPack.instance;
        // The added seasons take orders 2, 3 and 4, after the game's own, and field groups made
        // from 1, 2 and 3. They share one title and differ in their art, and each has one episode
        // with one level without goals.
        pack.FillSeasonsConfigFromRemote(new()
        {
            seasons = [.. laterSeasons.Select(static (art, index) => new SeasonsConfigEntry
            {
                order = index + 2,
                title = "season_walled_garden",
                carouselArtSprite = art,
                episodes = [new() { title = $"{index}", levels = [new() { id = $"sample {index}", goals = [] }] }],
                field = new() { fieldGroup = FieldGroup.CreateSeasons(index + 1) },
                challenges = new(),
            })],
        });
        return pack.seasonsConfig;
    }

    /// <summary>
    /// Empty, as it only lends its place in the tree to the alert's routine.
    /// </summary>
    sealed class Runner : Component;
}
