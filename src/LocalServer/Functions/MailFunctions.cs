using System.Globalization;

namespace Kestova.LocalServer;

/// <summary>A player's letters.</summary>
static class MailFunctions
{
    /// <summary>The most items of one letter. A workshop's unclaimed rewards may be many.</summary>
    const int MaxItems = 200;

    const int LongestItemCode = 40, MaxRewardRecords = 200;
    const double LongestLifeSeconds = 10 * 365 * 24 * 3600.0;
    const string RewardRecord = "rewards/";

    public static Reply List(FunctionCall call)
    {
        call.RequireOwnId();
        var size = call.Payload.Int("size", 0, int.MaxValue);
        call.Player.Letters.RemoveAll(letter => letter.Expiry <= call.World.Now);

        // The game grants every purchase letter that it is shown, and marks it as read afterwards.
        var listed = Enumerable.Reverse(call.Player.Letters).Where(static letter => letter is not { Kind: LetterKind.Purchase, IsRead: true });
        return Reply.With(listed.Take(size).Select(WireFormat.Letter).ToList()).Unchanged;
    }

    public static Reply Read(FunctionCall call)
    {
        call.RequireOwnId();
        var (id, seconds) = (call.Payload.Text("id"), call.Payload.Number("seconds_to_expire", -1, LongestLifeSeconds));
        var letter = call.Player.Letters.Find(letter => letter.Id == id) ?? throw Refusal.NotFound("letter");
        letter.IsRead = true;
        if (seconds >= 0) letter.Expiry = call.World.Now.AddSeconds(seconds);
        return Reply.With(WireFormat.Letter(letter));
    }

    /// <summary>Each activity pays once, however often a client asks whose answer got lost.</summary>
    public static Reply SendRewards(FunctionCall call)
    {
        var (world, player, payload) = call;
        var (kind, id) = (payload.Text("activity_kind"), payload.Text("activity_id"));
        var items = payload.List("items", MaxItems)
            .ConvertAll(static item => new LetterItem(item.Text("s", longest: LongestItemCode), item.Int("x", 0, int.MaxValue)));
        var key = $"{RewardRecord}{kind}/{id}";
        if (player.Records.ContainsKey(key)) throw Refusal.Conflict("These rewards were sent already.");
        world.RequireRoomForLetter(player);

        player.MakeRoom(RewardRecord, MaxRewardRecords, TimeOf);
        player.Records[key] = world.Now.ToString("O", CultureInfo.InvariantCulture);
        world.SendLetter(player, new(LetterKind.Rewards) { From = kind, Items = items });
        return Reply.Done;
    }

    /// <summary>The records of version 1.0.0 hold an id instead, and count as the oldest.</summary>
    static DateTimeOffset TimeOf(string record) => DateTimeOffset.TryParse(record, CultureInfo.InvariantCulture, out var time) ? time : default;
}
