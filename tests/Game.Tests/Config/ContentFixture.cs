using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Values;

namespace Kestova.Game.Tests;

/// <summary>
/// A game with its own items and currencies, and remote values that a test can send. The season is a small sample, so that
/// the village can grow without changing what the tests expect.
/// </summary>
public abstract class ContentFixture(bool keepsData = false) : GameFixture(keepsData)
{
    private protected GivenValues Remote { get; } = new();

    protected ResourcesPack Pack { get; private set; } = null!;

    /// <summary>For tests of the seasons that players get.</summary>
    protected virtual bool HasShippedSeasons => false;

    protected ItemObject Item(string code) => Pack.GetItemObjectByCode(code) ?? throw new ArgumentException($"There is no item '{code}'.");

    protected override void BeginProcess()
    {
        FlexValues.Setup(Remote);
        Pack = ResourcesPack.Load();
        if (!HasShippedSeasons) Pack.builtInSeasons.seasons = ReadSample().seasons;
        Pack.Init();
        CurrencyManager.Init();
        FlexValues.ForceUpdate();
    }

    static SeasonsRemoteConfig ReadSample() =>
        JsonUtil.Deserialize<SeasonsRemoteConfig>(
            File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Samples", "seasons.json")),
            JsonUtil.SerializerMode.Default)!;
}
