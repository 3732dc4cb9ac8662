namespace Kestova.Game.Config;

/// <summary>Lays a remote record over one part of the built-in game, and takes it away again.</summary>
public interface IConfigurator
{
    /// <summary>Applies the record of that id. What is refused changes nothing.</summary>
    bool ImportConfig(string id, out string errorMessage);

    /// <summary>Returns to what is built in. There needn't have been an import.</summary>
    void ResetConfig();
}
