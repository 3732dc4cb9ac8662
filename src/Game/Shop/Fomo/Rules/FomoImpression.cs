namespace Kestova.Game.Shop;

/// <summary>The one answer that a caller gets: at once when nothing is shown, and otherwise when the offer has ended.</summary>
public delegate void FomoOfferComplete(bool isShown, bool purchased);

/// <summary>One showing of an offer. Only the first of its endings reaches the caller.</summary>
public sealed class FomoImpression(EnumNotEnoughTrigger trigger, FomoTriggerGroup triggerGroup, FomoOffer offer, FomoOfferComplete? complete)
{
    public EnumNotEnoughTrigger trigger { get; } = trigger;

    public FomoTriggerGroup triggerGroup { get; } = triggerGroup;

    public FomoOffer offer { get; } = offer;

    public void Purchased() => Answer(true, true);

    public void Closed() => Answer(true, false);

    /// <summary>For an offer that couldn't be shown after all.</summary>
    public void Dropped() => Answer(false, false);

    void Answer(bool isShown, bool purchased) => Interlocked.Exchange(ref complete, null)?.Invoke(isShown, purchased);
}
