/*
 * Plays one of two sessions per process, chosen by whether the notes file exists in the folder.
 * The first session leaves a snapshot there, and the second compares the loaded game with it
 * before playing on. Both run as routines while the host runs; logged errors and differences
 * collect in one list, which decides between exit codes 0 and 1.
 */
using Kestova.Game;
using Kestova.Newcomer;

// Uses the same window and game as the desktop program.
const string Title = "Cobble Ford", Notes = "newcomer.txt";

if (args is not [var folder])
{
    Console.Error.WriteLine("""
        Plays the game in its window with the mouse: the first time into the middle of a level, the next time to the end of the third.
        Usage: FOLDER
        """);
    return 2;
}

var problems = new List<string>();
using var host = new WindowHost(Title, new(540, 960), Folders.Inside(folder));
// Subscribed before the game starts, so that errors during its start count too.
Log.Written += line =>
{
    Console.Error.WriteLine(line);
    if (line.Level is not LogLevel.Error) return;
    problems.Add(line.Text);
    host.Quit();
};
CobbleFord.Start(host.Stage, new());
using var mouse = new Mouse(host.Stage, Title);
var newcomer = new Newcomer(host.Stage, mouse);
var notes = Path.Combine(folder, Notes);
var isDone = false;
host.Stage.Routines.Start(File.Exists(notes) ? PlaySecondEvening() : PlayFirstEvening());
host.Run();
// Still false if the run ended early, for instance when a logged error quit the host.
if (!isDone) problems.Add($"The newcomer has not come to an end, and is {mouse.Doing}.");
problems.ForEach(Console.WriteLine);
return problems.Count == 0 ? 0 : 1;

IEnumerator<Wait> PlayFirstEvening()
{
    yield return Wait.For(newcomer.Play(() => newcomer.IsInTheMiddle));
    yield return Wait.For(newcomer.Store());
    File.WriteAllLines(notes, PlayerSnapshot.Of(newcomer.Scene));
    yield return Wait.For(newcomer.Leave());
    isDone = true;
}

IEnumerator<Wait> PlaySecondEvening()
{
    yield return Wait.For(newcomer.Play(static () => true));
    problems.AddRange(PlayerSnapshot.Compare(File.ReadAllLines(notes), PlayerSnapshot.Of(newcomer.Scene)));
    // The number is that of the level to play, so 4 means three are completed.
    yield return Wait.For(newcomer.Play(static () => ProfileStorage.numLevels == 4));
    yield return Wait.For(newcomer.Leave());
    isDone = true;
}
