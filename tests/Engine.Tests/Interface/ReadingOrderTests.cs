/*
 * Checks that ReadingOrder mirrors a row when the stage's language is read from the right, while
 * the layout values stay as set and taps and world positions follow the mirrored picture.
 */
namespace Kestova.Engine.Tests;

public class ReadingOrderTests
{
    [Fact]
    public void TurnsARowAroundWhereItIsReadFromTheRight()
    {
        var taps = 0;
        var button = new Node("Button", Layout.At(0, 0.5f, 100, 100).Move(20, 0))
        {
            new Panel(new() { Top = "red", Bottom = "red" }),
            new Button(() => taps++),
        };
        var row = new Node("Row", Layout.Size(360, 200)) { new ReadingOrder(), new Node("Part", Layout.Fill(10, 0, 30, 0)) { button } };
        using var host = Screenshots.Show(row);
        Assert.Equal(50, host.TakeScreenshot().DrawnArea().Left, 1f);

        host.Stage.Language = "ar";
        // The row runs from pixel 20 to 380. The left edge was 20 + 10 + 20 = 50, so mirrored the
        // right edge is 380 - 10 - 20 = 350.
        Assert.Equal(350, host.TakeScreenshot().DrawnArea().Right, 1f);
        Assert.Equal(20, button.X);
        host.Tap(button);
        Assert.Equal(1, taps);

        var center = row.WorldCenter;
        button.WorldPosition = center;
        Assert.Equal(center.X, button.WorldPosition.X, 4);
    }
}
