/*
 * Runs one frame on a stage with stepped time and expects the clock to read 1.
 */
namespace Kestova.Engine.Tests;

public class Smoke { [Fact] public void Runs() { using var s = new Stage(new SteppedTime()); s.Frame(); Assert.Equal(1, s.Clock.Frame); } }
