/*
 * Checks that ContentReader names each reason why a side job can't be played, won or paid. The
 * test builds a small content folder in the stage's data folder from copied game files and one
 * faulty jobs file, then reads and checks it.
 */
using Kestova.Game.Config;

namespace Kestova.Game.Tests;

public sealed class ActivityContentTests : GameFixture
{
    [Fact]
    public void TheCheckerNamesJobsThatCannotBeWonOrPaid()
    {
        var folder = Path.Combine(Stage.Folders.Data, "content");
        // The genuine field and items let the "odd" variant find its field, so its goal fails for
        // being unobtainable there.
        foreach (var file in (string[])["items/job-post.json", "items/job-wax.json", "fields/job-post.json"])
        {
            Write(file, File.ReadAllText(Path.Combine(Stage.Folders.Content, file)));
        }

        Write("activities/jobs.json", """
            {
              "activityID": "sidejob",
              "variants": [
                { "variantID": "lost" },
                { "variantID": "odd", "field": { "type": "sidejobs", "subtype": "sidejobSpecialOrder" }, "goals": [{ "s": "sj_wax2", "x": 1 }] }
              ],
              "actualRewards": { "sj_special": { "winRewards": [[[{ "s": "cheese", "x": 1 }]]] } }
            }
            """);
        var reader = new ContentReader(folder);
        reader.Check(reader.Read());

        string[] expected =
        [
            "lost has no field",
            "odd has no host in the resources",
            "odd wants 'sj_wax2', which nothing on its field gives",
            "lacks the rewards sj_version2_phase1_default",
            "sj_special gives 'cheese', which is no reward",
            "needs a welcomeBubbleText",
        ];
        // The faults must match in number and order. Those of other files are filtered out, as
        // this folder holds only a part of the content.
        Assert.Equal(
            expected.Select(static fault => $"activities/jobs.json: sidejob {fault}."),
            reader.Faults.Where(static fault => fault.StartsWith("activities", StringComparison.Ordinal)));

        void Write(string file, string text)
        {
            var path = Path.Combine(folder, file);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, text);
        }
    }
}
