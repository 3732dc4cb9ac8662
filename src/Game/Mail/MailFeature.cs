using Kestova.Game.Economy;
using Kestova.Game.Progress;
using Kestova.Game.Screens;
using Kestova.Game.Social;
using Kestova.Game.Ui;
using Kestova.Game.Values;

namespace Kestova.Game.Mail;

/// <summary>
/// Connects the mailbox to the village and to the energy popup. It works without a server; the teams add theirs with
/// <see cref="Connect"/>.
/// </summary>
public sealed class MailFeature : Feature
{
    static readonly TimeSpan lifetime = new SocialConfig().MailLetterExpirationTime;

    readonly HashSet<string> purchasesUnderWay = [];
    readonly ActivitiesRewardsStorage outbox;
    PopupOpener<TeamsMailboxPopup> opener = null!;
    TeamsMailboxPopup? popup;
    IMailServer? server;
    Action? crosspromoLetterClickHandler;

    public MailFeature()
    {
        Processor = new(Mailbox, lifetime, () => popup is { IsShown: true } ? popup.EnergyAnimationStart : null);
        outbox = new(LoadFromServer);
    }

    /// <summary>Raised when the energy popup has sent the player to the teams, with whether that was from a board.</summary>
    public event Action<bool>? TeamsOpenedForEnergy;

    /// <summary>Whether the player is on a screen that mustn't be left for the teams.</summary>
    public Func<bool>? MustStay { get; set; }

    public Mailbox Mailbox { get; } = new(lifetime);

    public MailboxLettersCounter Counter { get; } = new();

    public LettersProcessor Processor { get; }

    /// <summary>With this much energy, energy letters can't be claimed.</summary>
    public int EnergyLimit { get; set; } = int.MaxValue;

    /// <summary>Pays a purchase letter and calls the action in the same transaction. Without it such letters wait.</summary>
    public Action<ILetter, Action>? ProcessPurchase { get; set; }

    BuyEnergyPopup EnergyPopup => Scene.Get<EnergyFeature>().BuyPopup;

    static bool AreTeamsOpen => FlexValues.GetObject<SocialConfig>("social_config")?.UnlockLevel <= ProfileStorage.numLevels;

    public void Init()
    {
        opener = AddPopup(new PopupOpener<TeamsMailboxPopup>(CreatePopup));
        Scene.Menu.Home.Mail?.Children[0].Add(Counter.View.Node);
        Processor.recalculateLetters += Refresh;
        EnergyPopup.onMailButtonClick += LookForFreeEnergy;
        Scene.Get<LevelEndFeature>().Completed += _ => DistributeGifts();
        FlexValues.onUpdated += DistributeGifts;
        DistributeGifts();
    }

    /// <summary>Gives the mail its server, and sends the rewards that have waited for one.</summary>
    public void Connect(IMailServer mailServer) => outbox.Init(server = mailServer);

    /// <summary>Mails rewards that the player wasn't there to take. Call it in the transaction that marks them as given.</summary>
    /// <inheritdoc cref="ActivitiesRewardsStorage.AddRewardsAndSend"/>
    public void SendRewardsByEmail(string kind, string id, IEnumerable<ItemPack> rewards) => outbox.AddRewardsAndSend(kind, id, rewards);

    /// <param name="useCache">Whether the stored copy of the server's letters will do.</param>
    public void LoadLetters(bool useCache) => Mailbox.Load((_, _) => Refresh(), useCache);

    public void ShowMailBoxPopup() => opener.Show(view =>
    {
        Mailbox.Gifts.Distribute();
        view.FillLetters(Mailbox.allLetters);
        if (Mailbox.HasServerLetters) LoadFromServer();

        // The popup is open by then, so a purchase's chest comes in front of it.
        Stage.MainThread.Post(Refresh);
    });

    public void SetCrosspromoLetterClickCallback(Action clickHandler)
    {
        crosspromoLetterClickHandler = clickHandler;
        Mailbox.RestoreCrosspromoLetter();
        Refresh();
    }

    public void CreateOrInitCrosspromoLetter()
    {
        Mailbox.CreateOrInitCrosspromoLetter(lifetime);
        Refresh();
    }

    protected override void Created() => Node.Add(outbox);

    protected override void Destroyed() => FlexValues.onUpdated -= DistributeGifts;

    TeamsMailboxPopup CreatePopup() => popup = new(Processor, () => EnergyLimit, () => crosspromoLetterClickHandler?.Invoke());

    void DistributeGifts()
    {
        Mailbox.Gifts.Distribute();
        Refresh();
    }

    void LoadFromServer() => server?.SignIn(client =>
    {
        if (client is null) return;
        Mailbox.SetRemote(client.mailbox);
        LoadLetters(useCache: false);
    });

    void Refresh()
    {
        if (!Exists) return;
        var letters = Mailbox.allLetters;
        Counter.UpdateLetters(letters);
        AnalyticCounterClaimableEnergy.CountMailbox(letters);
        EnergyPopup.UpdateMailsCounter(Counter.numberOfEmailsWithEnergy, AreTeamsOpen);
        Scene.Menu.Home.Mail?.Active = ProfileStorage.numLevels >= FlexValues.GetLong("mailbox_unlock_level") || Mailbox.HasServerLetters;
        if (popup is not { IsShown: true }) return;
        popup.FillLetters(letters);
        letters.ForEach(HandOverPurchase);
    }

    /// <summary>A purchase letter is paid once; from then on it is marked as read.</summary>
    void HandOverPurchase(ILetter letter)
    {
        if (letter is not { kind: LetterKind.Purchase, markedAsRead: false } || ProcessPurchase is null) return;
        if (purchasesUnderWay.Add(letter.id)) ProcessPurchase(letter, () => Processor.MarkLetterAsRead(letter));
    }

    /// <summary>Energy waits in the mailbox, or else can be asked for in a team.</summary>
    void LookForFreeEnergy(int freeEnergyMails)
    {
        Scene.Gameplay.View.GetBelow<InventoryPopupView>()?.TryHide();
        if (freeEnergyMails > 0)
        {
            ShowMailBoxPopup();
        }
        else if (MustStay?.Invoke() is not true && GameScreensTranslator.CurrentGameScreen is var screen and not GameScreen.openingGameplayInProgress)
        {
            Scene.Navigation.HidePopups();
            Scene.Navigation.OpenTab(TabIds.Teams);
            TeamsOpenedForEnergy.Raise(screen is GameScreen.gameplay);
        }
    }
}
