namespace Kestova.Game.Qa;

/// <summary>Shares the log file, in which tokens and addresses are starred out already.</summary>
public static class QALogsReportTool
{
    public static void CopyLogsToClipboard() => Stage.Current.Application.Device.Clipboard = ReadLog();

    public static void SendLogsToSlack() => ReportUpload.Send(ReadLog(), "logs", "Logs");

    static string ReadLog()
    {
        var file = LogFile.PathIn(Stage.Current.Folders.Data);
        if (!File.Exists(file)) return "";
        using var reader = new StreamReader(new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));
        return reader.ReadToEnd();
    }
}
