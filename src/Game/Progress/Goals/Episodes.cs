using Kestova.Game.Content;

namespace Kestova.Game.Progress;

/// <summary>One episode of a season: the levels that uncover one picture.</summary>
public sealed class Episodes
{
    /// <summary>The episode's title, which also identifies it within its season.</summary>
    public string episodeTitle = "";

    /// <summary>The built-in art.</summary>
    public RemoteSprite? episodeArt;
    public RemoteSprite? collectionArt;

    public List<Level> levels = [];

    /// <summary>The current art, including overrides.</summary>
    public RemoteSprite? keyart { get; private set; }

    public RemoteSprite? collectionKeyart { get; private set; }

    /// <summary>The download name of the current pictures.</summary>
    public string keyArtName { get; private set; } = "";

    public string collectionKeyArtName { get; private set; } = "";

    public Level? CurrentLevel => levels.Find(static level => !level.Completed);

    public int CurrentLevelIdx => levels.FindIndex(static level => !level.Completed);

    /// <summary>Whether all levels are completed. False for an episode without levels.</summary>
    public bool Completed => levels.Count > 0 && CurrentLevel is null;

    public void Init()
    {
        ResetKeyart();
        levels.ForEach(static level => level.Init());
    }

    public void ResetKeyart() => SetKeyart(episodeArt, collectionArt);

    public void SetKeyart(RemoteSprite? keyartOverride, RemoteSprite? collectionArtOverride) =>
        (keyart, collectionKeyart) = (keyartOverride, collectionArtOverride);

    public void SetKeyArtNames(string keyArtSpriteName, string collectionsKeyArtSpriteName) =>
        (keyArtName, collectionKeyArtName) = (keyArtSpriteName, collectionsKeyArtSpriteName);

    /// <summary>A copy whose level numbers continue from <paramref name="levelsBefore"/>.</summary>
    public Episodes Clone(ref int levelsBefore)
    {
        var copy = CloneWithoutLevels();
        foreach (var level in levels) copy.levels.Add(level.Clone(++levelsBefore));
        return copy;
    }

    public Episodes Clone()
    {
        var copy = CloneWithoutLevels();
        copy.levels = levels.ConvertAll(static level => level.Clone());
        return copy;
    }

    public override string ToString() => $"Episodes: {episodeTitle}";

    internal Episodes CloneWithoutLevels() => new() { episodeTitle = episodeTitle, episodeArt = episodeArt, collectionArt = collectionArt, keyart = keyart };

    /// <summary>Makes everything that was imported the built-in content.</summary>
    internal void KeepImports()
    {
        (episodeArt, collectionArt) = (keyart, collectionKeyart);
        levels.ForEach(static level => level.KeepImports());
    }
}
