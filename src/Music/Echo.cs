namespace Kestova.Music;

/// <summary>A small room of wood and stone: eight ways that a sound can take, mixed each time it comes back from a wall.</summary>
static class Echo
{
    const int Rate = Recording.Rate;

    /// <summary>How long each way is, in samples; they have no common measure, or the room would ring.</summary>
    static readonly int[] ways = [1423, 1709, 1997, 2311, 2617, 2909, 3203, 3571];

    public static void Add(Recording recording, Room room)
    {
        var lines = ways.Select(static way => new double[way]).ToArray();
        var kept = ways.Select(way => Math.Pow(10, -3.0 * way / Rate / room.Echo)).ToArray();
        var dull = new double[ways.Length];
        var back = new double[ways.Length];
        // Low notes would only rumble in a room.
        var (lowLeft, lowRight) = (0.0, 0.0);
        var low = Math.Tau * 220 / Rate;
        for (var i = 0; i < recording.Length; i++)
        {
            lowLeft += (recording.Left[i] - lowLeft) * low;
            lowRight += (recording.Right[i] - lowRight) * low;
            for (var way = 0; way < ways.Length; way++)
            {
                dull[way] += (lines[way][i % ways[way]] - dull[way]) * 0.45;
                back[way] = dull[way] * kept[way];
            }

            var mean = back.Sum() * 2 / ways.Length;
            for (var way = 0; way < ways.Length; way++)
                lines[way][i % ways[way]] = back[way] - mean + (way % 2 == 0 ? recording.Left[i] - lowLeft : recording.Right[i] - lowRight) * 0.5;
            recording.Left[i] += room.Share * (back[0] + back[2] - back[4] + back[6]);
            recording.Right[i] += room.Share * (back[1] - back[3] + back[5] + back[7]);
        }
    }
}
