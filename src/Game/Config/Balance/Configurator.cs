namespace Kestova.Game.Config;

/// <summary>
/// The base of all configurators: finds the record in its document, applies it and reports failures. A subclass rejects a record
/// by throwing a <see cref="ParsingException"/>.
/// </summary>
public abstract class Configurator<TRecord>(string key, Func<IReadOnlyDictionary<string, TRecord>?> read) : IConfigurator
{
    protected Configurator(RemoteDocument<Dictionary<string, TRecord>> document) : this(document.Key, document.Read) { }

    protected string Key => key;

    protected virtual string NoDocument => $"{key} is null or invalid";

    public bool ImportConfig(string id, out string errorMessage)
    {
        try
        {
            Apply(id);
            errorMessage = "";
            return true;
        }
        catch (ParsingException refusal)
        {
            errorMessage = refusal.Message;
            Report(errorMessage);
        }
        catch (Exception exception)
        {
            errorMessage = Broken(id, exception);
            Log.Error(errorMessage, exception);
        }

        return false;
    }

    public abstract void ResetConfig();

    /// <summary>Rejects the record with the given reason if the step failed.</summary>
    protected static void Require(bool isTaken, string otherwise)
    {
        if (!isTaken) throw new ParsingException(otherwise);
    }

    protected abstract void Import(string id, TRecord record);

    protected virtual string NoRecord(string id) => $"Not found {id} in {key}";

    protected virtual string Broken(string id, Exception exception) => $"Exception: {exception.Message}";

    protected virtual void Report(string problem) => Log.Error($"[{GetType().Name}] {problem}");

    protected IReadOnlyDictionary<string, TRecord> Read() => read() ?? throw new ParsingException(NoDocument);

    /// <summary>An empty id means that nothing is to be changed.</summary>
    protected virtual void Apply(string id)
    {
        if (id.Length == 0) return;
        Import(id, Read().TryGetValue(id, out var record) ? record : throw new ParsingException(NoRecord(id)));
    }
}
