/*
 * Reads leaderboards, submits scores, lists and joins tournaments and has purchase receipts
 * checked, each with one call of the Nakama client. The calls run inside MakeRequest, which turns
 * a missing network or a thrown error into a failed result, so the lambdas need no error handling
 * of their own. Small adapters behind the public interfaces keep the library's types away from
 * callers.
 */
using System.Globalization;
using Nakama;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Social;

public interface ISocialLeaderboard
{
    /// <summary>In the server's order.</summary>
    IReadOnlyList<IRecord> records { get; }

    interface IRecord
    {
        string user { get; }

        int score { get; }
    }
}

public interface ISocialTournament
{
    string id { get; }
}

/// <summary>Leaderboards, tournaments and receipts. Only a hosted server has any.</summary>
public sealed partial class SocialClientNakama
{
    public void GetLeaderboard(string leaderboardName, int limit, Action<Result, ISocialLeaderboard?>? complete) => MakeRequest(complete, async () =>
    {
        // Reads a single page: the reply's cursor isn't followed, so a longer leaderboard ends at
        // the limit.
        var page = await Client.ListLeaderboardRecordsAsync(Server.Required, leaderboardName, limit: limit);
        return (Result.Success, new SocialLeaderboardNakama([.. page.Records.Select(static record => new RecordNakama(record))]));
    });

    public void SubmitScore(string leaderboardName, int score, Action<Result>? complete) => MakeRequest(complete, async () =>
    {
        await Client.WriteLeaderboardRecordAsync(Server.Required, leaderboardName, score);
        return Result.Success;
    });

    /// <summary>
    /// The join by id succeeds with a null payload, so this overload hands the caller's own object
    /// back on success.
    /// </summary>
    public void JoinTournament(ISocialTournament tournament, Action<Result, ISocialTournament?>? complete) =>
        JoinTournament(tournament.id, (result, _) => complete?.Invoke(result, result.succeed ? tournament : null));

    public void JoinTournament(string tournamentId, Action<Result, ISocialTournament?>? complete) => MakeRequest(complete, async () =>
    {
        await Client.JoinTournamentAsync(Server.Required, tournamentId);
        return (Result.Success, null);
    });

    public void GetTournamentsList(Action<Result, List<ISocialTournament>?>? complete) => MakeRequest(complete, async () =>
    {
        // One page of at most 100 tournaments, and only from categories 1 to 2; a tournament
        // outside them isn't listed.
        var list = await Client.ListTournamentsAsync(Server.Required, categoryStart: 1, categoryEnd: 2, limit: 100);
        return (Result.Success, [.. list.Tournaments.Select(static tournament => new SocialTournamentNakama(tournament.Id))]);
    });

    public void ValidatePurchase(string googleReceipt, Action<Result>? complete) => MakeRequest(complete, async () =>
    {
        var reply = await Client.ValidatePurchaseGoogleAsync(Server.Required, googleReceipt);
        // An answer without any purchase becomes FailureValidation, whereas an error response
        // throws and arrives as FailureServer through CodeOf.
        return reply.ValidatedPurchases.Any() ? Result.Success : new(ResultCode.FailureValidation);
    });

    sealed record SocialLeaderboardNakama(IReadOnlyList<ISocialLeaderboard.IRecord> records) : ISocialLeaderboard;

    sealed record SocialTournamentNakama(string id) : ISocialTournament;

    /// <summary>
    /// Parses the score at each read, after the request is over, so a parsing error would reach the
    /// reader and not the callback.
    /// </summary>
    sealed class RecordNakama(IApiLeaderboardRecord record) : ISocialLeaderboard.IRecord
    {
        public string user => record.Username;

        /// <summary>The server leaves out a score of zero.</summary>
        public int score => int.Parse(record.Score ?? "0", CultureInfo.InvariantCulture);
    }
}
