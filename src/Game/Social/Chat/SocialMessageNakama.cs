/*
 * Turns the chat library's records into the messages that the chat shows. A message starts either
 * from a record, through Update, or from the server's answer to a send, together with the content
 * that was sent. The channel calls Update again when a message changes, so the same object stays
 * in its list with new values. ReadContent decodes the JSON inside a record, and the channel also
 * uses it alone for content it has stored.
 */
using System.Globalization;
using System.Text.Json;
using Kestova.Game.Content;
using Nakama;
using static Kestova.Game.Social.ISocialMessage;

namespace Kestova.Game.Social;

public sealed class SocialMessageNakama : ISocialMessage
{
    internal SocialMessageNakama(IApiChannelMessage record) => Update(record);

    /// <summary>A message that the player has just sent.</summary>
    internal SocialMessageNakama(MessageApiResponse response, Message sent)
    {
        (id, userName, content) = (response.messageId, response.username, sent);
        // The send answer gives seconds, whereas Update goes through milliseconds.
        createTime = DateTimeExtensions.UnixTimeStampSecondsToDateTimeLocal(response.createTime);
        // An answer without a code counts as 0, which is MessageCode.Message.
        messageCode = (MessageCode)(response.code?.Value ?? 0);
    }

    public string id { get; private set; } = "";

    public DateTime createTime { get; private set; }

    public string userName { get; private set; } = "";

    /// <summary>
    /// Only Update sets this; a message made from a send answer keeps it empty.
    /// </summary>
    public string userId { get; private set; } = "";

    public Message content { get; private set; }

    public MessageCode messageCode { get; private set; }

    public override string ToString()
    {
        var (age, code) = ((Stage.Current.Clock.Now - createTime).FormatDouble(), messageCode is MessageCode.Message ? "" : $" {messageCode}");
        return $"{age} ago {userName}{code}: {content.kind} {content.message}";
    }

    internal void Update(IApiChannelMessage record)
    {
        (id, userId, messageCode) = (record.MessageId, record.SenderId ?? "", (MessageCode)record.Code);
        // A time without an offset is read as universal time. One that is missing or unreadable
        // becomes the present moment.
        createTime = DateTimeOffset.TryParse(record.CreateTime, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var time)
            ? DateTimeExtensions.UnixTimeStampMillisecondsToDateTime(time.ToUnixTimeMilliseconds())
            : Stage.Current.Clock.Now;
        content = ReadContent(record.Content ?? "");
        // Needs the content read just before: a name inside it wins over the account's name.
        userName = string.IsNullOrEmpty(content.userName) ? record.Username ?? "" : content.userName;
    }

    internal static Message ReadContent(string text)
    {
        try
        {
            var content = SocialClientNakama.Read<Content>(text);
            var key = content.textKey;
            // A text key that the game knows wins over the message sent with it; with an unknown
            // key the message is shown, or an empty text if there is none.
            var translated = MergeLocalization.ContainsLocalizationKey(key) ? MergeLocalization.GetLocalization(key) : null;
            return new(content.userName, translated ?? content.message ?? "", content.kind);
        }
        catch (Exception exception) when (exception is JsonException or ParsingException)
        {
            // Unreadable content must not throw, or one bad message would break the loading of the
            // whole history.
            Log.Warning($"A chat message can't be read and is shown as it came: {exception.Message}");
            return new("", text, MessageKind.Default);
        }
    }

    /// <param name="textKey">Villagers speak the language of whoever reads them.</param>
    sealed record Content(string? userName, string? message, MessageKind kind, string textKey = "");

    internal sealed record MessageApiResponse(string messageId, string username, NullableInt? code, long createTime);

    /// <summary>
    /// The code arrives wrapped in an object with a Value, so it can be absent as a whole.
    /// </summary>
    internal sealed record NullableInt(int Value);
}
