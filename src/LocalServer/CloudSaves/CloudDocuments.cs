namespace Kestova.LocalServer;

/// <param name="Sync">The stamp that the saving device gave it.</param>
/// <param name="Data">The compressed profile, which the server never opens.</param>
sealed record CloudDocument(string Sync, string Data);

/// <summary>One file for each document; without a folder they stay in memory.</summary>
sealed class CloudDocuments(string? folder)
{
    readonly Dictionary<string, CloudDocument> inMemory = [];

    public CloudDocument? Read(string id)
    {
        using var file = Open(id);
        return file.Read() ?? inMemory.GetValueOrDefault(id);
    }

    public void Write(string id, CloudDocument document)
    {
        using var file = Open(id);
        file.Write(document);
        if (folder is null) inMemory[id] = document;
    }

    /// <summary>Takes the earlier versions along.</summary>
    public void Delete(string id)
    {
        inMemory.Remove(id);
        foreach (var file in folder is null ? [] : Directory.GetFiles(folder, NameOf(id) + "*")) File.Delete(file);
    }

    StateFile<CloudDocument> Open(string id) => new(folder, NameOf(id));

    static string NameOf(string id) => $"document-{id}.json";
}
