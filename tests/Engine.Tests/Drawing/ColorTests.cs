/*
 * Feeds Color.TryParse with hex codes and names, and compares the channels as shares of 255.
 */
namespace Kestova.Engine.Tests;

public class ColorTests
{
    [Theory]
    [InlineData("#0F8", 0, 255, 136, 255)]
    [InlineData("#0F8C", 0, 255, 136, 204)]
    [InlineData("#ff9d6e", 255, 157, 110, 255)]
    [InlineData("#FF9D6E80", 255, 157, 110, 128)]
    [InlineData("Orange", 255, 165, 0, 255)]
    public void ReadsColours(string text, float red, float green, float blue, float alpha)
    {
        // A short code doubles each digit: in #0F8C, 8 becomes 88, which is 136, and C becomes CC,
        // which is 204.
        Assert.True(Color.TryParse(text, out var color));
        Assert.Equal(new(red / 255, green / 255, blue / 255, alpha / 255), color);
    }

    /// <summary>
    /// Covers no digits, five digits, letters beyond F, a missing # and an unknown name.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("#")]
    [InlineData("#12345")]
    [InlineData("#GG0000")]
    [InlineData("FF9D6E")]
    [InlineData("blurple")]
    public void RefusesWhatIsNoColour(string text) => Assert.False(Color.TryParse(text, out _));
}
