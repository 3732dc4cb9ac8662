namespace Kestova.SimulatedPlayer;

/// <summary>Lets the game save nothing until this is disposed.</summary>
public sealed class FullDisk : IDisposable
{
    readonly string obstacle;

    /// <summary>A folder stands where the next version of the save would be written.</summary>
    public FullDisk(Stage stage) => obstacle = Directory.CreateDirectory(Path.Combine(stage.Folders.Data, "settings.txt.next")).FullName;

    public void Dispose() => Directory.Delete(obstacle);
}
