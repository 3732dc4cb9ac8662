using Kestova.SimulatedPlayer;

var (seed, runs, seasons) = (1UL, 1, int.MaxValue);
for (var i = 0; i < args.Length; i += 2)
{
    var isKnown = args.Length > i + 1 && args[i] switch
    {
        "--seed" => ulong.TryParse(args[i + 1], out seed),
        "--runs" => int.TryParse(args[i + 1], out runs) && runs > 0,
        "--seasons" => int.TryParse(args[i + 1], out seasons) && seasons > 0,
        _ => false,
    };
    if (isKnown) continue;
    Console.Error.WriteLine("Plays all seasons as a patient player would, and says what each level takes.\nUsage: [--seed NUMBER] [--runs NUMBER] [--seasons NUMBER]");
    return 2;
}

var isWell = true;
var watch = System.Diagnostics.Stopwatch.StartNew();
for (var run = 0; run < runs; run++, seed++)
{
    using var player = new Player(seed);
    var problems = player.Play(seasons);
    Console.WriteLine($"Seed {seed,-8}  taps  merges  energy  waiting min.  most full  average full");
    foreach (var level in player.Levels.Append(LevelReport.Sum("all", player.Levels)))
    {
        Console.WriteLine($"{level.Name,-12} {level.Taps,6} {level.Merges,7} {level.Energy,7} {level.Waiting.TotalMinutes,13:0} {level.MostFull,10:P0} {level.AverageFull,13:P0}");
    }

    problems.ForEach(Console.WriteLine);
    isWell &= problems.Count == 0;
}

Console.WriteLine($"{runs} runs in {watch.Elapsed.TotalSeconds:0.0} s");
return isWell ? 0 : 1;
