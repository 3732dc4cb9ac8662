using Kestova.Game.Social;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Mail;

/// <summary>
/// The copy of the server's letters. A deleted one stays in it, unseen, for as long as the server lists it, so that a late answer
/// can't bring back a letter that was paid.
/// </summary>
public sealed partial class Mailbox
{
    const string LettersKey = "Mailbox.letters";
    const int MaxLetters = 100;

    readonly HashSet<Letter> beingDeleted = [];
    List<Letter>? serverLetters = ReadServerLetters();
    ISocialMailbox? remote;
    int lastLoad, mergedLoad;

    /// <summary>Raised with the letters that a load has brought, and with all letters.</summary>
    public event Action<List<ILetter>, List<ILetter>>? onNewLetter;

    /// <summary>Whether any letter needs the server to be claimed.</summary>
    public bool HasServerLetters => serverLetters?.Exists(static letter => !letter.deleted) ?? false;

    public void SetRemote(ISocialMailbox? mailbox) => remote = mailbox;

    /// <summary>Answers from the stored copy, if there is one, and again from the server unless that copy will do.</summary>
    public void Load(Action<Result, List<ILetter>?> complete, bool useCache)
    {
        if (serverLetters is not null) complete(Result.Success, allLetters);
        if (serverLetters is not null && (useCache || remote is null)) return;
        if (remote is null)
        {
            complete(new(ResultCode.FailureServer), null);
            return;
        }

        var load = ++lastLoad;
        remote.Load(MaxLetters, (result, letters) =>
        {
            // An answer that a later one has overtaken may still list letters that are paid and forgotten.
            if (result.succeed && load > mergedLoad)
            {
                mergedLoad = load;
                Merge(letters ?? []);
            }

            complete(result, result.succeed ? allLetters : null);
        });
    }

    void Merge(List<ISocialLetter> listed)
    {
        var isFirst = serverLetters is null;
        serverLetters ??= [];
        foreach (var known in serverLetters.ToList()) Update(known, listed.Find(letter => letter.id == known.id));
        var arrived = new List<ILetter>();
        foreach (var letter in listed.Where(letter => !serverLetters.Exists(known => known.id == letter.id)))
        {
            if (letter.kind is LetterKind.Default || !Enum.IsDefined(letter.kind))
            {
                Log.Error($"Not supported letter kind! {letter.id}");
                continue;
            }

            var record = new Letter();
            record.SetRemote(letter);
            serverLetters.Add(record);
            arrived.Add(record);
            if (!isFirst && record.energy > 0) EventEnergyEventHappens.SendEnergyReceived();
        }

        StoreServerLetters();
        if (isFirst || arrived.Count > 0) onNewLetter.Raise(arrived, allLetters);
    }

    /// <param name="listed">The same letter on the server; null if it is gone there.</param>
    void Update(Letter known, ISocialLetter? listed)
    {
        if (listed is null)
        {
            if (known.deleteRequested) ConfirmDeletion(known);
            serverLetters!.Remove(known);
        }
        else if (known.deleted)
        {
            remote?.Delete(known, null);
        }
        else
        {
            known.SetRemote(listed);
            known.deleteRequested = beingDeleted.Contains(known);
            var canExpire = known.canExpire && known.expiration >= 0;
            if (known is { dirty: true, read: true }) ReadOnServer(known, canExpire ? known.dateExpired - Stage.Current.Clock.Now : null);
        }
    }

    void ReadOnServer(Letter letter, TimeSpan? expiration)
    {
        letter.dirty = true;
        StoreServerLetters();
        remote?.Read(letter, expiration, (result, confirmed) =>
        {
            if (!result.succeed || confirmed is null) return;
            letter.SetRemote(confirmed);
            letter.dirty = false;
            StoreServerLetters();
        });
    }

    void DeleteOnServer(Letter letter, Action<Result>? complete)
    {
        if (remote is null || serverLetters?.Contains(letter) is not true)
        {
            complete?.Invoke(new(ResultCode.FailureInternet));
            return;
        }

        if (!beingDeleted.Add(letter)) return;
        letter.deleteRequested = true;
        StoreServerLetters();
        DataStorage.WhenSaved(() => remote.Delete(letter, End), () => End(new(ResultCode.Unknown)));

        void End(Result result)
        {
            beingDeleted.Remove(letter);
            if (result.succeed) ConfirmDeletion(letter);
            complete?.Invoke(result);
        }
    }

    static List<Letter>? ReadServerLetters()
    {
        var letters = DataStorage.GetObject<LetterList>(LettersKey, JsonUtil.SerializerMode.Default, deviceSpecific: true)?.letters;
        letters?.ForEach(static letter => letter.Validate());
        return letters;
    }

    void StoreServerLetters()
    {
        DataStorage.SetString(
            LettersKey, JsonUtil.Serialize(new LetterList(serverLetters), JsonUtil.SerializerMode.Default), deviceSpecific: true);
        DataStorage.Save(false);
    }

    sealed record LetterList(List<Letter>? letters);
}
