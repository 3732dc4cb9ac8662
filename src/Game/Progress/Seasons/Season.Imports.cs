/*
 * Replaces a season's content with imported data. The imports that can fail pass their work to
 * Import, which runs it and turns an exception into false and a message. Inside, Require and
 * Present throw on bad input before the first assignment, and new episodes are assigned only once
 * they are completely built. Puzzles and key art are checked against the present EpisodeList, so
 * the episodes have to be imported first.
 */
using System.Diagnostics.CodeAnalysis;
using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Content;

namespace Kestova.Game.Progress;

// Each import either succeeds, or returns false with a reason and changes nothing.
public sealed partial class Season
{
    /// <summary>Creates a remote season. It can be played once its content has been imported.</summary>
    public static Season CreateFromRemote(string name, string carouselArtName, int order) =>
        new() { seasonName = name, seasonArtName = carouselArtName, order = order };

    public void SetupEmptySeasonEpisodes() => seasonEpisodes = EpisodesLevelsGoals.Placeholder;

    /// <summary>Replaces the episodes by ones that are made from these records alone.</summary>
    public bool ImportRemoteEpisodes(EpisodeConfig[]? episodesConfig, ResourcesPack resourcesPack, out string errorMessage) =>
        Import(() => seasonEpisodes = EpisodeBuilder.Build(Present(episodesConfig), resourcesPack), out errorMessage);

    /// <summary>Replaces the episodes by changed copies of the built-in ones.</summary>
    public bool ImportEpisodes(EpisodeConfig[]? episodesConfig, out string errorMessage) =>
        Import(() => seasonEpisodes = new EpisodeBalancer(baseSeasonEpisodes?.episodes ?? []).Build(Present(episodesConfig)), out errorMessage);

    /// <summary>Sets the pieces of every level, by episode and level.</summary>
    public bool ImportPuzzles(int[][][]? puzzles, out string errorMessage) => Import(
        () =>
        {
            Require(puzzles is { Length: > 0 }, "puzzles is null or empty");
            // The message is put together even if the check passes, so the null check has to come
            // before it.
            Require(puzzles.Length == EpisodeList.Count, $"{seasonName} puzzles.Length ({puzzles.Length}) != season episodes Count ({EpisodeList.Count})");
            foreach (var (episode, levels) in EpisodeList.Zip(puzzles))
            {
                // Surplus entries are allowed: for 10 levels and 12 entries, Zip below stops after
                // the tenth. Too few are refused, since the last levels would silently keep their
                // old pieces.
                Require(
                    levels.Length >= episode.levels.Count,
                    $"{episode.episodeTitle} has {episode.levels.Count} levels, but puzzle pieces for {levels.Length}");
            }

            // A second pass, so that a mismatch in a later episode is found before any level has
            // been changed.
            foreach (var (episode, levels) in EpisodeList.Zip(puzzles))
            {
                foreach (var (level, pieces) in episode.levels.Zip(levels)) level.SetPuzzlePiecesRuntime(pieces);
            }
        },
        out errorMessage);

    /// <summary>Sets the two pictures of every episode.</summary>
    public bool ImportKeyarts(RemoteSprite?[]? keyarts, RemoteSprite?[]? collections, out string errorMessage) => Import(
        () =>
        {
            Require(keyarts is { Length: > 0 }, "keyarts is null or empty");
            Require(!keyarts.Contains(null), "keyart is null");
            Require(keyarts.Length == EpisodeList.Count, $"keyarts.Length ({keyarts.Length}) != seasonEpisodes.episodes.Count ({EpisodeList.Count})");
            // Both lists are checked completely before the loop sets the first picture, as the two
            // are assigned in pairs.
            Require(collections is not null && !collections.Contains(null), "collection is null");
            Require(
                collections.Length == EpisodeList.Count,
                $"collections.Length ({collections.Length}) != seasonEpisodes.episodes.Count ({EpisodeList.Count})");
            for (var i = 0; i < keyarts.Length; i++) EpisodeList[i].SetKeyart(keyarts[i], collections[i]);
        },
        out errorMessage);

    /// <summary>Replaces the season's initial field.</summary>
    public bool ImportFieldInitial(FieldData? newField, out string errorMessage) => Import(
        () =>
        {
            Require(newField is not null, "newField is null");
            Require(newField.fieldGroup.Type == FieldGroup.FIELD_TYPE_SEASONS, $"newField.fieldGroup.Type is {newField.fieldGroup.Type}");
            Require(Field is not null && baseField is not null, "Field is null (call Init/ResetFieldInitial first)");
            var (subtype, expected) = (newField.fieldGroup.Subtype, baseField.fieldGroup.Subtype);
            // Compared with the built-in field, so that a field meant for another season is
            // refused: subtype 3 doesn't fit a season whose base field has 4.
            Require(subtype == expected, $"newField.fieldGroup.Subtype is {subtype}, expected {expected}");
            // The new field takes over the present field's group. This changes the object that the
            // caller passed in, and the season then keeps that same object.
            newField.fieldGroup = Field.fieldGroup;
            Field = newField;
        },
        out errorMessage);

    /// <summary>
    /// Takes the field as it is, with no check of type or subtype and no error to return, unlike
    /// ImportFieldInitial. The caller has to pass a field that belongs to this season.
    /// </summary>
    public void ImportFieldRemote(FieldData newField) => Field = newField;

    public void ImportChallengesConfig(ChallengesConfig config) => challengesConfig = config;

    /// <summary>
    /// The attribute tells the compiler that the condition holds after the call, so values checked
    /// for null here can be used without further tests.
    /// </summary>
    static void Require([DoesNotReturnIf(false)] bool condition, string otherwise)
    {
        if (!condition) throw new ParsingException(otherwise);
    }

    /// <summary>
    /// Runs the import at once and lets no exception out. A ParsingException is an expected
    /// refusal, and its message is passed on unchanged; any other exception gets a prefix and is
    /// logged in full. On success the message is empty.
    /// </summary>
    static bool Import(Action import, out string errorMessage)
    {
        try
        {
            import();
            errorMessage = "";
            return true;
        }
        catch (ParsingException refusal)
        {
            errorMessage = refusal.Message;
            Log.Error($"[Season] {errorMessage}");
        }
        catch (Exception exception)
        {
            errorMessage = $"Exception: {exception.Message}";
            Log.Error("[Season] An import failed", exception);
        }

        return false;
    }

    /// <summary>
    /// Throws, so it has to be called inside the action given to Import, as both episode imports
    /// do. An empty array is refused like null, so an import can't leave the season without
    /// episodes.
    /// </summary>
    EpisodeConfig[] Present(EpisodeConfig[]? episodes) => episodes is { Length: > 0 }
        ? episodes
        : throw new ParsingException($"Episodes config is null or empty: {seasonName}");
}
