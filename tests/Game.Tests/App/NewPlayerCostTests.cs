/*
 * Checks that a new player pays neither for the interface of later features nor for their large
 * libraries. The first test looks for popups and filled tabs in the built scene. The second loads
 * the test assembly again into FreshAssemblies, plays levels 1 and 12 there through reflection,
 * and reads from Culprit whether a large library was asked for.
 */
using System.Reflection;
using System.Runtime.Loader;
using Kestova.Game.App;
using Kestova.Game.Screens;
using Kestova.Game.Ui;

namespace Kestova.Game.Tests;

/// <summary>A feature costs nothing before the player can meet it.</summary>
public sealed class NewPlayerCostTests : GameFixture
{
    static readonly string[] largeLibraries = ["Nakama", "NCalc"];

    [Fact]
    public void TheFirstLevelBuildsNoPopupOrPageOfALaterFeature()
    {
        var scene = StartGame(new() { AsShipped = true }).GetBelow<MainScene>()!;
        Host.Wait(10);

        Assert.Empty(scene.parts.Popups.AllBelow<FramedPopup>());
        // The tabs themselves may exist, but all except the home tab must still be empty.
        Assert.All(scene.parts.Menu.Node.AllBelow<MainScreenTab>().Where(static tab => tab is not HomeTab), static tab => Assert.Empty(tab.Node.Children));
    }

    /// <summary>Plays in a second copy of the assemblies, since other tests load the libraries into this one.</summary>
    [Fact]
    public void NoLargeLibraryIsLoadedBeforeTheTeams()
    {
        var copy = new FreshAssemblies();
        var tests = copy.LoadFromAssemblyPath(GetType().Assembly.Location).GetType(GetType().FullName!)!;
        // Types of the copy differ from those of this assembly, so the call goes by name;
        // PlayEarlyLevels must stay private, static and without parameters to be found.
        tests.GetMethod(nameof(PlayEarlyLevels), BindingFlags.NonPublic | BindingFlags.Static)!.Invoke(null, null);

        // Proves that the game really ran inside the copy, without which a missing culprit would
        // mean nothing. Names are compared because the two Assembly objects differ.
        Assert.Contains(copy.Assemblies, static assembly => assembly.FullName == typeof(MainScene).Assembly.FullName);
        Assert.True(copy.Culprit is null, copy.Culprit);
    }

    static bool IsLarge(string assembly) => largeLibraries.Any(name => assembly.StartsWith(name, StringComparison.Ordinal));

    static void PlayEarlyLevels()
    {
        foreach (var level in (int[])[1, 12])
        {
            using var game = new HeadlessGame();
            game.Start(new() { AsShipped = true, Level = level });
            game.Host.Wait(10);
        }
    }

    sealed class FreshAssemblies : AssemblyLoadContext
    {
        /// <summary>The first large library that was loaded, with the calls that led to it.</summary>
        public string? Culprit { get; private set; }

        protected override Assembly? Load(AssemblyName assemblyName)
        {
            var name = assemblyName.Name!;
            // Only the first request is kept, since its stack shows which feature pulled the
            // library in.
            if (IsLarge(name)) Culprit ??= $"{name} was loaded\n{Environment.StackTrace}";
            var isOurs = name.StartsWith("Kestova.", StringComparison.Ordinal);
            // Null passes the request on to the default context, so only the game's own assemblies
            // are loaded a second time.
            return isOurs ? LoadFromAssemblyPath(Path.Combine(AppContext.BaseDirectory, $"{name}.dll")) : null;
        }
    }
}
