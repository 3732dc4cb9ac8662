using Kestova.Game.Ui;

namespace Kestova.Game.Offers;

/// <summary>The row that counts down to the end of an offer.</summary>
static class OfferTimer
{
    public static Node Build(DateTime endTimeUtc)
    {
        var countdown = new Countdown();
        countdown.CountTo(endTimeUtc);
        return PopupParts.Countdown(countdown);
    }
}
