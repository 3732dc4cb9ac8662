namespace Kestova.Game.Config;

/// <summary>Overrides one part of the built-in content with a remote record, reversibly.</summary>
public interface IConfigurator
{
    /// <summary>Applies the record of that id. What is refused changes nothing.</summary>
    bool ImportConfig(string id, out string errorMessage);

    /// <summary>Returns to what is built in. There needn't have been an import.</summary>
    void ResetConfig();
}
