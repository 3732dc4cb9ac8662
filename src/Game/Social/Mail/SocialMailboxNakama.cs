/*
 * Letters are listed and marked as read through named calls to the game server, and deleted
 * directly from its storage. All three run inside the client's MakeRequest, which gets the
 * caller's callback and the work to do. An error in a response is passed on as its result with
 * null in place of the letters; otherwise the JSON message is parsed into Letter, whose properties
 * turn the raw fields into what ISocialLetter promises.
 */
using System.Globalization;
using Kestova.Game.Economy;
using Nakama;
using static Kestova.Game.Social.ISocialClient;

namespace Kestova.Game.Social;

public sealed class SocialMailboxNakama(SocialClientNakama client, ISocialUser owner) : ISocialMailbox
{
    public void Load(int size, Action<Result, List<ISocialLetter>?>? complete) => client.MakeRequest(complete, async () =>
    {
        var response = await client.Call("mailbox_get_messages", new { user_id = owner.userId, size });
        // The spread copies the letters into a new list, because a List of Letter can't be
        // converted to a List of ISocialLetter.
        return (response.Result, response.hasError ? null : [.. Parse<List<Letter>>(response, JsonUtil.SerializerMode.FastWithWrapper)]);
    });

    public void Read(ISocialLetter letter, TimeSpan? expiration, Action<Result, ISocialLetter?>? complete) => client.MakeRequest(complete, async () =>
    {
        // Two minutes give 120 and no span gives -1, which leaves the expiry alone. A negative
        // span is raised to 0, so that it can't be mistaken for that -1.
        var seconds = expiration is { } span ? Math.Max(0, span.TotalSeconds) : -1;
        var response = await client.Call("mailbox_read_message", new { user_id = owner.userId, seconds_to_expire = seconds, letter.id });
        return (response.Result, response.hasError ? null : Parse<Letter>(response, JsonUtil.SerializerMode.Fast));
    });

    /// <summary>
    /// The object is found by collection and key under the client's session; unlike the other
    /// calls, this one doesn't name the owner.
    /// </summary>
    public void Delete(ISocialLetter letter, Action<Result>? complete) => client.MakeRequest(complete, async () =>
    {
        await client.Client.DeleteStorageObjectsAsync(client.Server.Required, [new StorageObjectId { Collection = "mailbox", Key = letter.id }]);
        return Result.Success;
    });

    /// <summary>
    /// A message that parses to null throws, so null letters are returned only along with an error.
    /// </summary>
    static T Parse<T>(SocialClientNakama.Response response, JsonUtil.SerializerMode mode) =>
        JsonUtil.Deserialize<T>(response.message, mode) ?? throw new ParsingException("The server sent no letters.");

    public sealed class Letter : ISocialLetter
    {
        public string l_id = "";
        public string from = "";
        public string message = "";
        public int energy;
        public int coins;
        public int gems;
        public long date;
        public long expiration;
        public bool read;
        public string name = "";
        public List<ItemPack> items = [];
        public bool can_expire;
        public LetterKind k;

        /// <summary>
        /// A letter without an id of its own goes by its date, so 1700000000000 becomes the text of
        /// those digits. Reading and deleting send this value to the server.
        /// </summary>
        public string id => l_id.Length > 0 ? l_id : date.ToString(CultureInfo.InvariantCulture);

        public string userIdFrom => from;

        public string userNameFrom => name;

        public string text => message;

        public int energyAttached => energy;

        public int coinsAttached => coins;

        public int gemsAttached => gems;

        public List<ItemPack> itemsAttached => items;

        public bool markedAsRead => read;

        public bool canExpire => can_expire;

        /// <summary>
        /// A negative date means now, and is therefore a later moment at each access.
        /// </summary>
        public DateTime dateReceived => date < 0 ? Stage.Current.Clock.Now : DateTimeExtensions.UnixTimeStampMillisecondsToDateTime(date);

        /// <summary>
        /// An expiration of -1 would convert to a moment before 1970 and look long past; the
        /// maximum keeps such a letter from ever seeming expired.
        /// </summary>
        public DateTime dateExpired =>
            can_expire && expiration < 0 ? DateTime.MaxValue : DateTimeExtensions.UnixTimeStampMillisecondsToDateTime(expiration);

        /// <summary>
        /// Only a default letter is reclassified: with 5 energy it becomes Energy, while a Rewards
        /// letter with 5 energy stays Rewards.
        /// </summary>
        public LetterKind kind => k is LetterKind.Default && energy > 0 ? LetterKind.Energy : k;

        public long GetExpirationMilliseconds() => expiration;

        public override string ToString() => $"{date} {name} {message}";
    }
}
