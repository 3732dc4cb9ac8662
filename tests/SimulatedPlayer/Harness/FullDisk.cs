namespace Kestova.SimulatedPlayer;

/// <summary>Lets the game save nothing: a folder stands where the next version of its save would be written.</summary>
public static class FullDisk
{
    public static void Set(Stage stage, bool isFull)
    {
        var obstacle = Path.Combine(stage.Folders.Data, "settings.txt.next");
        if (isFull) Directory.CreateDirectory(obstacle);
        else if (Directory.Exists(obstacle)) Directory.Delete(obstacle);
    }
}
