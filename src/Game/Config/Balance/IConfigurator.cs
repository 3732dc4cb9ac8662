namespace Kestova.Game.Config;

/// <summary>Overrides one part of the built-in content with a remote record, reversibly.</summary>
public interface IConfigurator
{
    /// <summary>Applies the record with that id. A rejected record changes nothing.</summary>
    bool ImportConfig(string id, out string errorMessage);

    /// <summary>Restores the built-in content. Safe to call without an import.</summary>
    void ResetConfig();
}
