using Kestova.Game.Mail;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Tutorials;

namespace Kestova.Ads;

/// <summary>One place at which the other game is advertised.</summary>
interface ICrossPromoElement
{
    /// <param name="startRest">Call it when the player has had the chance to see the element.</param>
    void Show(Action startRest);

    void GotOutOfConditions() { }

    /// <summary>The player has tapped one of the elements, so none is news any more.</summary>
    void HideCTA() { }
}

/// <summary>The badge in the village, which stays for the rest of the run.</summary>
sealed class CrossPromoBadgeLogic(IBadgeVisibilityControl badges, Action click) : ICrossPromoElement
{
    VillageBadge? badge;

    public void Show(Action startRest)
    {
        if (badge is not null) return;
        badge = new(badges, BadgesType.CrossPromo, CrossPromoPopup.Icon, click) { Look = { HasNews = true }, IsShown = true };
        startRest();
    }

    public void HideCTA() => badge?.Look.HasNews = false;
}

/// <summary>The round banner in a corner of the village. Once it has gone, it doesn't come back in that run.</summary>
sealed class CrossPromoDogEarLogic(Node village, Action click) : ICrossPromoElement
{
    CrossPromoDogEarElement? element;

    public void Show(Action startRest)
    {
        if (element is null) village.Add((element = new(click, startRest)).Node);
    }

    public void GotOutOfConditions() => element?.Hide();
}

/// <summary>The card among the seasons, which is there in one opening of the carousel per rest period.</summary>
sealed class CrossPromoSeasonsLogic(Func<bool> hasCooldown, Action click) : ICrossPromoElement, ICarouselBanner
{
    Action? startRest;
    Node? dot;
    bool isNews = true;

    public bool shouldShow => startRest is not null && !hasCooldown();

    public void Show(Action startRest) => this.startRest = startRest;

    public void GotOutOfConditions() => startRest = null;

    public SeasonCarouselItem BuildCard()
    {
        var art = Stage.Current.Pictures[CrossPromoPopup.Icon];
        var card = new SeasonCarouselItem(SeasonCarouselItemType.Crosspromo, default, CrossPromoPopup.TitleKey, art, 0, _ => click());
        if (isNews) dot = card.AddUnsavedDot();
        return card;
    }

    public void HideCTA()
    {
        isNews = false;
        if (dot is { Exists: true }) dot.Active = false;
    }

    /// <summary>A tutorial leaves the player no chance to tap it.</summary>
    public void BannerShown()
    {
        if (!FTUEManager.hasActiveFtue) startRest?.Invoke();
    }
}

/// <summary>The letter in the mailbox, which never rests.</summary>
sealed class CrossPromoLetterLogic : ICrossPromoElement
{
    readonly MailFeature mail;

    public CrossPromoLetterLogic(MailFeature mail, Action click) => (this.mail = mail).SetCrosspromoLetterClickCallback(click);

    public void Show(Action startRest) => mail.CreateOrInitCrosspromoLetter();
}
