/*
 * Reads the command line, plays the chosen kind of game and prints a table of what each level
 * took, followed by the problems found. Side jobs and the month have their own branches, which
 * return before the other options are read. The exit code is 0 if all went well, 1 after a problem
 * in play and 2 for unusable arguments.
 */
using Kestova.SimulatedPlayer;

if (args is ["--jobs"]) return PlayJobs();
if (args is ["--month", .. var options]) return MonthCommand.Run(options);

var (seed, runs, seasons, untilLevel, data) = (1UL, 1, int.MaxValue, int.MaxValue, (string?)null);
for (var i = 0; i < args.Length; i += 2)
{
    // Options come in pairs, so a name without a value fails the length check and leads to the
    // usage text.
    var isKnown = args.Length > i + 1 && args[i] switch
    {
        "--seed" => ulong.TryParse(args[i + 1], out seed),
        "--runs" => int.TryParse(args[i + 1], out runs) && runs > 0,
        "--seasons" => int.TryParse(args[i + 1], out seasons) && seasons > 0,
        "--until-level" => int.TryParse(args[i + 1], out untilLevel) && untilLevel > 0,
        "--data" => (data = args[i + 1]).Length > 0,
        _ => false,
    };
    if (isKnown) continue;
    Console.Error.WriteLine("""
        Plays all seasons as a patient player would, and says what each level takes.
        Usage: [--seed NUMBER] [--runs NUMBER] [--seasons NUMBER] [--until-level NUMBER] [--data FOLDER]
        With --jobs alone it plays each side job instead, and with --month it lives in the whole game (see --month --help).
        With --data it leaves its save in that new folder, for the real game's --data.
        """);
    return 2;
}

// This must come before the first player is created, since the player writes its save there.
if (data is not null && (runs > 1 || File.Exists(data) || (Directory.Exists(data) && Directory.EnumerateFileSystemEntries(data).Any())))
{
    Console.Error.WriteLine("--data takes one run and a new or empty folder, so that nobody's progress is played over.");
    return 2;
}

var isWell = true;
var watch = System.Diagnostics.Stopwatch.StartNew();
// Each run gets the next seed: --seed 5 --runs 3 plays 5, 6 and 7. The player is disposed at the
// end of each pass, before the next one starts.
for (var run = 0; run < runs; run++, seed++)
{
    using var player = new Player(seed, data);
    var problems = player.Play(seasons, untilLevel);
    Print(seed, player.Levels);
    problems.ForEach(Console.WriteLine);
    // A failed run doesn't stop the later ones, but decides the exit code.
    isWell &= problems.Count == 0;
}

Console.WriteLine($"{runs} runs in {watch.Elapsed.TotalSeconds:0.0} s");
return isWell ? 0 : 1;

static int PlayJobs()
{
    using var player = new JobPlayer(seed: 1);
    var problems = player.Play();
    Print(1, player.Reports);
    problems.ForEach(Console.WriteLine);
    return problems.Count == 0 ? 0 : 1;
}

static void Print(ulong seed, List<LevelReport> levels)
{
    Console.WriteLine($"Seed {seed,-8}  taps  merges  energy  waiting min.  most full  average full");
    foreach (var level in levels.Append(LevelReport.Sum("all", levels)))
    {
        Console.WriteLine(
            $"{level.Name,-12} {level.Taps,6} {level.Merges,7} {level.Energy,7} {level.Waiting.TotalMinutes,13:0} "
            + $"{level.MostFull,10:P0} {level.AverageFull,13:P0}");
    }
}
