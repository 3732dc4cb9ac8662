namespace Kestova.LocalServer;

/// <summary>A player's letters.</summary>
static class MailFunctions
{
    const int MostLetters = 500, MostItems = 200;
    const double LongestLifeSeconds = 10 * 365 * 24 * 3600.0;

    public static Reply List(FunctionCall call)
    {
        call.RequireOwnId();
        var size = call.Payload.Int("size", 0, int.MaxValue);
        call.Player.Letters.RemoveAll(letter => letter.Expiry <= call.World.Now);

        // The game grants every purchase letter that it is shown, and marks it as read afterwards.
        var listed = Enumerable.Reverse(call.Player.Letters).Where(static letter => letter is not { Kind: LetterKind.Purchase, IsRead: true });
        return Reply.With(listed.Take(size).Select(Wire.Letter).ToList());
    }

    public static Reply Read(FunctionCall call)
    {
        call.RequireOwnId();
        var (id, seconds) = (call.Payload.Text("id"), call.Payload.Number("seconds_to_expire", -1, LongestLifeSeconds));
        var letter = call.Player.Letters.Find(letter => letter.Id == id) ?? throw Refusal.NotFound("letter");
        letter.IsRead = true;
        if (seconds >= 0) letter.Expiry = call.World.Now.AddSeconds(seconds);
        return Reply.With(Wire.Letter(letter));
    }

    /// <summary>Each activity pays once, however often a client asks whose answer got lost.</summary>
    public static Reply SendRewards(FunctionCall call)
    {
        var (world, player, payload) = call;
        var (kind, id) = (payload.Text("activity_kind"), payload.Text("activity_id"));
        var items = payload.List("items", MostItems).ConvertAll(static item => new LetterItem(item.Text("s"), item.Int("x", 0, int.MaxValue)));
        var key = $"rewards/{kind}/{id}";
        if (player.Records.ContainsKey(key)) throw Refusal.Conflict("These rewards were sent already.");
        if (player.Letters.Count >= MostLetters) throw new Refusal(429, "The mailbox is full.");

        var letter = new Letter(LetterKind.Rewards) { From = kind, Items = items };
        player.Records[key] = letter.Id;
        world.SendLetter(player, letter);
        return Reply.Done;
    }
}
