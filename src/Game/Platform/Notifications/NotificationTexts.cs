using Kestova.Game.Content;

namespace Kestova.Game.Platform;

/// <summary>What an entry of a remote list of reminders says.</summary>
public abstract class NotificationTexts
{
    /// <summary>A text key, or else the title itself.</summary>
    public string title = "";

    /// <summary>Text keys, of which one is drawn.</summary>
    public string[] body = [];

    public string GetTitle() => MergeLocalization.ContainsLocalizationKey(title) ? MergeLocalization.GetLocalization(title) : title;

    /// <summary>Null when the drawn key has no text.</summary>
    public string? DrawBody()
    {
        var key = body switch
        {
            null or [] => null,
            [var only] => only,
            _ => body[Stage.Current.RandomSource.Range(0, body.Length)],
        };
        return MergeLocalization.ContainsLocalizationKey(key) ? MergeLocalization.GetLocalization(key) : null;
    }
}
