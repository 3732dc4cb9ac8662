// Saves an increasing number in a loop and prints each one once it is on disk. Tests kill it; it exits by itself only when its parent
// process is gone.
using Kestova.Engine;

using var settings = new Settings(args[0]);
using var reports = new BinaryWriter(Console.OpenStandardOutput());
for (int first = settings.GetInt("first"), number = first + 1; number < first + 2000; number++)
{
    settings.SetInt("first", number);
    settings.SetString("text", new('x', number * 7919 % 50_000));
    settings.SetInt("last", number);
    settings.Save();
    reports.Write(number);
}
