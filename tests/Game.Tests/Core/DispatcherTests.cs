/*
 * Checks how signals, which are plain strings, find their listeners. The first non-empty piece
 * between question marks is the key, and the listener receives the whole string. Listeners put
 * what they receive into heard, so its order and length show who was called.
 */
namespace Kestova.Game.Tests;

public sealed class DispatcherTests : GameFixture
{
    readonly List<string> heard = [];

    [Fact]
    public void TheKeyChoosesTheListenersAndTheyGetTheWholeSignal()
    {
        Dispatcher.Subscribe("REWARDED_VIDEO?cooldown=5", heard.Add);
        Dispatcher.Subscribe("rewarded_video", heard.Add);
        Dispatcher.SendSignal("REWARDED_VIDEO?cooldown=30&placement=shop");
        // Two signals give two entries, so the listener in lower case hears neither: keys are
        // compared with regard to case. The leading question mark makes an empty piece, which is
        // skipped.
        Dispatcher.SendSignal("?REWARDED_VIDEO");
        Assert.Equal(["REWARDED_VIDEO?cooldown=30&placement=shop", "?REWARDED_VIDEO"], heard);
    }

    [Fact]
    public void OneUnsubscriptionTakesOneListenerAway()
    {
        Dispatcher.Subscribe("open", heard.Add);
        Dispatcher.Subscribe("open", heard.Add);
        // Both subscriptions hold equal delegates, and one call removes just one of them.
        // Unsubscribing from an unknown key does nothing.
        Dispatcher.Unsubscribe("open", heard.Add);
        Dispatcher.Unsubscribe("closed", heard.Add);
        Dispatcher.SendSignal("open");
        Assert.Single(heard);
    }

    [Fact]
    public void AListenerMayLeaveFailAndSendWhileItIsCalled()
    {
        Dispatcher.Subscribe("outer", Leave);
        Dispatcher.Subscribe("outer", static _ => throw new InvalidOperationException("as the test wants it"));
        Dispatcher.Subscribe("outer", heard.Add);
        Dispatcher.Subscribe("inner", heard.Add);

        // The first round runs Leave, which sends "inner" from within, then the failing listener,
        // then heard.Add. The second lacks Leave. Its removal during the call must not make the
        // loop skip a neighbour.
        Dispatcher.SendSignal("outer");
        Dispatcher.SendSignal("outer");
        Assert.Equal(["inner", "outer", "outer"], heard);
        Assert.Equal(2, Errors.Count());

        void Leave(string signal)
        {
            Dispatcher.Unsubscribe(signal, Leave);
            Dispatcher.SendSignal("inner");
        }
    }

    [Theory]
    [InlineData("a?b?c", 1)]
    [InlineData("a?b", 1)]
    [InlineData("b", 0)]
    [InlineData("", 0)]
    [InlineData(null, 0)]
    public void ASignalCarriesAnother(string? signal, int count)
    {
        // SendPostSignal drops the first piece and sends the rest, so "a?b?c" arrives here as
        // "b?c", while "b" has nothing left to send. The empty key reaches nobody.
        Dispatcher.Subscribe("b", heard.Add);
        Dispatcher.Subscribe("", heard.Add);
        Dispatcher.SendPostSignal(signal);
        Dispatcher.SendSignal("");
        Assert.Equal(count, heard.Count);
    }
}
