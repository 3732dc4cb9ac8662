using Kestova.Game.Board;
using Kestova.Game.Config;
using Kestova.Game.Progress;

namespace Kestova.Analytics;

/// <summary>Reports the containers on the board after each level. There is no server yet that would gather them.</summary>
public static class ContainerAnalyzer
{
    public static void Analyze(IReadOnlyList<ItemDataSave> field, FieldGroup fieldGroup, int level, int inventory, ResourcesPack resourcesPack)
    {
    }
}
