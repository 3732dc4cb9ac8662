using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Economy;

namespace Kestova.Game.Tests;

/// <summary>A game with its own content and currencies, and remote values that a test can send.</summary>
public abstract class ContentFixture(bool keepsData = false) : GameFixture(keepsData)
{
    private protected GivenValues Remote { get; } = new();

    protected ResourcesPack Pack { get; private set; } = null!;

    protected ItemObject Item(string code) => Pack.GetItemObjectByCode(code) ?? throw new ArgumentException($"There is no item '{code}'.");

    protected override void StartGame()
    {
        FlexValues.Setup(Remote);
        Pack = ResourcesPack.Load();
        Pack.Init();
        CurrencyManager.Init();
        FlexValues.ForceUpdate();
    }
}
