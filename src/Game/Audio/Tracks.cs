/*
 * Gives the game's sounds fixed ids and lets callers pick one by purpose. Each sound is a single
 * Track instance in a static field, the tracks array lists these instances by id, and the
 * properties at the end map a use to one of them, so Tracks.Refused, tracks[3] and ID3 are the
 * same object. Ids and array order depend on each other: a new sound needs a field above the array
 * and an array entry at the position of its id.
 */
namespace Kestova.Game.Audio;

/// <summary>One of the game's sounds.</summary>
public sealed record Track(string name, int id)
{
    /// <summary>
    /// Not a constructor parameter, so it is set with an initializer or a with expression. It
    /// counts in the record's equality: a copy of ID3 with volume 0.5 is not equal to ID3.
    /// </summary>
    public float volume { get; init; } = 1;
}

/// <summary>All sounds by number, followed by aliases that say what each is used for.</summary>
public static class Tracks
{
    public static readonly Track CobbleFordIntro = new("Cobble Ford Intro", 0);
    public static readonly Track ID1 = new("ID 1", 1);
    public static readonly Track ID2 = new("ID 2", 2);
    public static readonly Track ID3 = new("ID 3", 3);
    public static readonly Track ID4 = new("ID 4", 4);
    public static readonly Track ID5 = new("ID 5", 5);
    public static readonly Track ID6 = new("ID 6", 6);
    public static readonly Track ID7 = new("ID 7", 7);
    public static readonly Track ID8 = new("ID 8", 8);
    public static readonly Track ID9 = new("ID 9", 9);
    public static readonly Track ID10 = new("ID 10", 10);
    public static readonly Track ID11 = new("ID 11", 11);
    public static readonly Track ID12 = new("ID 12", 12);
    public static readonly Track ID13 = new("ID 13", 13);
    public static readonly Track ID14 = new("ID 14", 14);
    public static readonly Track ID15 = new("ID 15", 15);
    public static readonly Track ID16 = new("ID 16", 16);
    public static readonly Track ID17 = new("ID 17", 17);
    public static readonly Track ID18 = new("ID 18", 18);
    public static readonly Track ID19 = new("ID 19", 19);
    public static readonly Track ID20 = new("ID 20", 20);
    public static readonly Track ID21 = new("ID 21", 21);
    public static readonly Track ID22 = new("ID 22", 22);
    public static readonly Track ID23 = new("ID 23", 23);
    public static readonly Track ID24 = new("ID 24", 24);
    public static readonly Track ID25 = new("ID 25", 25);
    public static readonly Track ID26 = new("ID 26", 26);
    public static readonly Track ID27 = new("ID 27", 27);
    public static readonly Track ID28 = new("ID 28", 28);
    public static readonly Track ID29 = new("ID 29", 29);
    public static readonly Track ID30 = new("ID 30", 30);
    /// <summary>
    /// The highest id is 31 because ids start at 0 and the array holds 32 entries.
    /// </summary>
    public static readonly Track CobbleFordBasic = new("Cobble Ford Basic", 31);

    /// <summary>
    /// Static initializers run in textual order, so the array must stay below the fields; above
    /// them it would be filled with nulls. The position of an entry equals its id, from 0 to 31.
    /// </summary>
    public static readonly Track[] tracks =
    [
        CobbleFordIntro,
        ID1, ID2, ID3, ID4, ID5, ID6, ID7, ID8, ID9, ID10,
        ID11, ID12, ID13, ID14, ID15, ID16, ID17, ID18, ID19, ID20,
        ID21, ID22, ID23, ID24, ID25, ID26, ID27, ID28, ID29, ID30,
        CobbleFordBasic,
    ];

    /// <summary>
    /// The aliases are evaluated on each read, so unlike the array they don't depend on
    /// initialization order. Pointing one at another field changes the sound of that use without
    /// touching ids.
    /// </summary>
    public static Track EnergyBought => ID1;
    public static Track CurrencyChanged => ID2;
    public static Track Refused => ID3;
    public static Track SoftClick => ID4;
    public static Track Consumed => ID5;
    public static Track PopupOpen => ID6;
    public static Track TabSwitch => ID7;
    public static Track Tick => ID8;
    public static Track ItemSelected => ID9;
    public static Track LevelUp => ID10;
    public static Track ItemPlaced => ID11;
    public static Track Unbox => ID12;
    public static Track Merge => ID13;
    public static Track ItemSpawned => ID14;
    public static Track Confirm => ID15;
    public static Track OrderDone => ID16;
    public static Track TileDropped => ID17;
    public static Track ChestOpen => ID18;
    public static Track ContainerUsedUp => ID19;
    public static Track ChestCharge => ID20;
    public static Track PopupClose => ID21;
    public static Track WindowSlideIn => ID22;
    public static Track WindowSlideOut => ID23;
    public static Track Fanfare => ID24;
    public static Track Hint => ID25;
    public static Track ContainerMerge => ID26;
    public static Track RewardDoubled => ID27;
    public static Track RewardGained => ID28;
    public static Track EpisodeRevealed => ID29;
    public static Track PuzzleComplete => ID30;
}
