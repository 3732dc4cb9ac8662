using System.Text.Json;

namespace Kestova.Game.Core;

/// <summary>Reads stored records. A value that can't be read costs only itself, and the damaged text is kept under a spare key.</summary>
public static partial class DataStorage
{
    /// <summary>A record with more damages than this is no longer worth reading.</summary>
    const int MaxDamages = 100;

    /// <summary>So many damaged texts of one key are kept. After that, the last one makes room for the newest.</summary>
    const int MaxSpares = 5;

    /// <summary>Reads a record; its empty value when there is none, or nothing of it can be read.</summary>
    public static T? GetObject<T>(string key, JsonUtil.SerializerMode mode, bool deviceSpecific)
    {
        var damages = new List<string>();
        for (var text = GetString(key, deviceSpecific, ""); text.Length > 0;)
        {
            try
            {
                var record = Deserialize<T>(text, mode);
                if (damages.Count == 0) return record;
                var spare = KeepAside(key, deviceSpecific);
                SetString(key, text, deviceSpecific);
                DebugEx.LogError(
                    LogModule.DataStorage,
                    $"{key} is damaged. {string.Join(", ", damages)} can't be read and count as missing. The text is kept under the same key with '{spare}'.");
                return record;
            }
            catch (JsonException damage) when (damages.Count < MaxDamages && JsonUtil.LeaveOut(damage, text, mode) is { } rest)
            {
                damages.Add(damage.Path ?? "");
                text = rest;
            }
            catch (Exception exception)
            {
                SetAside(key, deviceSpecific, exception.Message);
                break;
            }
        }

        return default;
    }

    /// <summary>Moves a record that can't be used to a spare key, which later saves don't overwrite.</summary>
    /// <param name="reason">What is wrong with it.</param>
    public static void SetAside(string key, bool deviceSpecific, string reason)
    {
        var spare = KeepAside(key, deviceSpecific);
        DeleteKey(key);
        Save(false);
        DebugEx.LogError(
            LogModule.DataStorage,
            $"What is saved under {key} can't be read: {reason} It was moved to the same key with '{spare}', and the game goes on without it.");
    }

    /// <summary>Deserialises a text that was stored inside another record, or was sent. A damaged one is logged and counts as missing.</summary>
    internal static T? ReadRecord<T>(string text, JsonUtil.SerializerMode mode)
    {
        try
        {
            return text.Length == 0 ? default : Deserialize<T>(text, mode);
        }
        catch (Exception exception)
        {
            DebugEx.Log(LogModule.DataStorage, text);
            DebugEx.LogException(LogModule.DataStorage, exception);
            return default;
        }
    }

    static T? Deserialize<T>(string text, JsonUtil.SerializerMode mode)
    {
        var record = JsonUtil.Deserialize<T>(text, mode);
        if (record is not ISerializableToJson stored) return record;
        stored.PostDeserialize();
        return (T)stored;
    }

    /// <summary>Spare keys are device-specific, since no other device could read the text either.</summary>
    /// <returns>The ending of the spare key. The log takes long keys for secrets.</returns>
    static string KeepAside(string key, bool deviceSpecific)
    {
        var (text, index) = (GetString(key, deviceSpecific, ""), 1);
        while (index < MaxSpares && GetString(key + Ending(index), deviceSpecific: true, "") is { Length: > 0 } other && other != text) index++;
        SetString(key + Ending(index), text, deviceSpecific: true);
        return Ending(index);
    }

    static string Ending(int index) => $"_unreadable{index}";
}
