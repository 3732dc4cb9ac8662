/*
 * Plays the end of a level over the village and shows it at several moments. Two builders differ
 * only in how many levels count as completed, and the exhibits differ in the seconds they wait.
 * Opening does the work once it is started: it marks the levels, builds the canvas and the
 * currency bar, and shows the popup for the first two episodes.
 */
using Kestova.Engine;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;

namespace Kestova.Gallery;

/// <summary>The end of a level, and what comes after the last one of an episode.</summary>
static class LevelEndScene
{
    public static Exhibit[] Exhibits =>
    [
        new("Level done", BuildFirst, Seconds: 1.4),
        new("Pieces falling", BuildFirst, Seconds: 2.9),
        new("Pieces won", BuildFirst, Seconds: 5.5),
        new("Picture done", BuildLast, Seconds: 4.6),
        new("Place opening", BuildLast, Seconds: 5.9),
        new("Place open", BuildLast, Seconds: 8),
    ];

    /// <summary>The second level, so that there are pieces from before.</summary>
    public static Node BuildFirst() => Build(completed: 2);

    /// <summary>
    /// Take stops at the end of the list, so int.MaxValue completes the whole episode.
    /// </summary>
    public static Node BuildLast() => Build(completed: int.MaxValue);

    static Node Build(int completed) => new("Screen", Layout.Fill()) { Village.Build(), new Opening(completed) };

    sealed class Opening(int completed) : Component
    {
        protected override void Started()
        {
            var episodes = ResourcesPack.instance.seasonsConfig.config.seasonsList[0].seasonEpisodes!.episodes;
            // The marks are set on the level objects of ResourcesPack.instance and must be there
            // before Show gets the episode.
            foreach (var level in episodes[0].levels.Take(completed)) level.Completed = true;
            var canvas = LevelCompleteCanvas.Build();
            Node.Add(new Node("Popups", Layout.Fill()) { canvas.Node });
            Node.Add(CurrencyBar.Build().Node);
            // Init comes before Show, and its second callback destroys the whole canvas.
            canvas.unlockEpisodePopup.Init(static () => { }, canvas.Node.Destroy);
            canvas.unlockEpisodePopup.Show(episodes[0], episodes[1]);
        }
    }
}
