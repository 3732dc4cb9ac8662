namespace Kestova.Services;

/// <summary>Hands a tester's report to the developers. It returns at once, and only the log tells how it went.</summary>
public interface IReportUploader
{
    void UploadTextFile(string content, string filename, string messageText);
}

/// <summary>Puts the report into the folder "reports" beside the save, for a build without a chat channel.</summary>
public sealed class LocalReportUploader : IReportUploader
{
    public void UploadTextFile(string content, string filename, string messageText)
    {
        var file = Path.Combine(Directory.CreateDirectory(Path.Combine(Stage.Current.Folders.Data, "reports")).FullName, filename);
        File.WriteAllText(file, content);
        Log.Info($"{messageText}: written to {file}");
    }
}
