using Kestova.Engine;

namespace Kestova.Gallery;

/// <summary>One page of the Gallery: a view by itself, with sample data.</summary>
/// <param name="Build">Builds the view into a node that fills the screen.</param>
/// <param name="Seconds">How long it plays before its picture is taken.</param>
/// <param name="Play">What a player then does before the picture.</param>
sealed record Exhibit(string Name, Func<Node> Build, double Seconds = 0.5, Action<HeadlessHost>? Play = null)
{
    public static readonly Exhibit[] All =
    [
        new("Widgets", WidgetsScene.Build),
        new("Home", HomeScene.Build, Seconds: 4),
        new("Board", BoardScene.Build),
        new("Gameplay", GameplayExhibit.Build, Seconds: 2),
        new("Board effects", BoardEffectsScene.Build, Seconds: 0.3),
        new("Carrying", GameplayExhibit.Build, Seconds: 2, Play: GameplayExhibit.Carry),
        new("Customer ready", GameplayExhibit.Build, Seconds: 2, Play: GameplayExhibit.Grow),
        new("Customer served", GameplayExhibit.Build, Seconds: 2, Play: GameplayExhibit.Serve),
        new("Level cleared", GameplayExhibit.Build, Seconds: 2, Play: GameplayExhibit.Clear),
        new("Next level", GameplayExhibit.Build, Seconds: 2, Play: GameplayExhibit.Finish),
        new("Winnings", GameplayExhibit.Build, Seconds: 2, Play: GameplayExhibit.Win),
        new("Out of energy", GameplayExhibit.Build, Seconds: 2, Play: GameplayExhibit.Tire),
        new("Player level", GameplayExhibit.Build, Seconds: 2, Play: GameplayExhibit.Rise),
        new("Chains 1", static () => ChainsScene.Build(0)),
        new("Chains 2", static () => ChainsScene.Build(1)),
        new("Chains 3", static () => ChainsScene.Build(2)),
        new("Chains 4", static () => ChainsScene.Build(3)),
        new("Item kinds", ItemKindsScene.Build, 0.45),
        new("Item motions", ItemMotionsScene.Build, ItemMotionsScene.Moment),
        new("Chests", ChestsScene.Build, 1.7),
        new("New container", ChestsScene.BuildNewContainer, 3),
        new("Drops", ChestsScene.BuildDrops, 1.5),
        new("Container drops", ChestsScene.BuildWishes, 1.5),
        new("Item information", InformationScene.BuildPanel, 1.5),
        new("Item popup", static () => InformationScene.BuildPopup("cc2"), 1.5),
        new("Generator popup", static () => InformationScene.BuildPopup("egen1"), 1.5),
        new("Orders", OrdersScene.Build, 1.5),
        new("Orders done", OrdersScene.BuildFinished, 1.5),
        new("Seasons", SeasonsScene.BuildCards, 1),
        new("Seasons locked", SeasonsScene.BuildLocked, 1),
        new("Connection alert", SeasonsScene.BuildAlert),
        new("Economy", EconomyScene.Build),
        new("Layout", LayoutScene.Build),
        new("Scrolling", ScrollingScene.Build, Play: ScrollingScene.PullDown),
        new("Text fields", TextFieldsScene.Build, Play: TextFieldsScene.Write),
        new("Sparks", SparksScene.Build, 1.68),
        new("Animator", HedgehogScene.Build, 2.62),
        new("Languages", LanguagesScene.Build),
        new("Log settings", LogSettingsScene.Build),
        new("Text", TextScene.Build),
        new("Pictures", PicturesScene.Build),
        new("Backgrounds", SceneryScene.BuildPlaces),
        new("Villagers", SceneryScene.BuildVillagers),
        new("Icons", SceneryScene.BuildIcons),
        .. SceneryScene.Places,
    ];
}
