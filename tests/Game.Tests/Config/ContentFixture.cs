using Kestova.Game.Board;
using Kestova.Game.Config;

namespace Kestova.Game.Tests;

/// <summary>A game with its own content, and remote values that a test can send.</summary>
public abstract class ContentFixture : GameFixture
{
    protected ContentFixture()
    {
        FlexValues.Setup(Remote);
        Pack = ResourcesPack.Load();
        Pack.Init();
    }

    private protected GivenValues Remote { get; } = new();

    protected ResourcesPack Pack { get; }

    protected ItemObject Item(string code) => Pack.GetItemObjectByCode(code) ?? throw new ArgumentException($"There is no item '{code}'.");
}
