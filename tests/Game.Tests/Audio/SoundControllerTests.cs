/*
 * Plays music and effects through SoundController without a real loudspeaker. The tests let time
 * pass with Host.Wait, then judge either the samples from Host.Listen or the volume and position
 * of the intro that PlayIntro returned.
 */
using Kestova.Ads;
using Kestova.Game.Audio;

namespace Kestova.Game.Tests;

public sealed class SoundControllerTests : GameFixture
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheIntroHandsOverToTheLoopWithoutAGap(bool wasSwitchedOff)
    {
        var scene = new Node("Scene") { new SceneSounds() };
        Stage.Root.Add(scene);
        Host.Wait(5);
        if (wasSwitchedOff) SoundController.SwitchMusic(false);
        Host.Wait(25.9);
        if (wasSwitchedOff) Assert.Equal(0, LoudestOf(0.1));
        SoundController.SwitchMusic(true);

        // The intro lasts about 32 seconds, so these 20 listens, which begin about 31 seconds in,
        // span its end. Each must be audible, even if the music was switched off for most of the
        // intro.
        for (var moment = 0; moment < 20; moment++) Assert.InRange(LoudestOf(0.1), 0.01f, 1);
        scene.Destroy();
        Host.Wait(0.1);

        Assert.Equal(0, LoudestOf(0.1));
    }

    [Fact]
    public void OtherLoudspeakersStartTheLoopAgain()
    {
        SoundController.PlayMusic(Tracks.CobbleFordBasic);
        var start = Host.Listen(0.5);
        SoundController.PlayIntro(Tracks.CobbleFordIntro);
        Host.Wait(2);

        // Two seconds in, the intro would still be playing. What follows the change must match the
        // opening of the loop recorded above.
        Host.ChangeAudioOutput();

        // Skip the short fade-out of the previous sound.
        Assert.All(Host.Listen(0.5).Zip(start).Skip(4800), static pair => Assert.Equal(pair.Second.X, pair.First.X, 0.001f));
    }

    [Fact]
    public void MusicMakesRoomAndComesBackWhole()
    {
        var intro = SoundController.PlayIntro(Tracks.CobbleFordIntro)!;
        SoundController.FadeOutMusic(0.3f);
        Host.Wait(0.4);
        Assert.Equal(0.3f, intro.Volume, 0.001f);
        SoundController.FadeInMusic();
        Host.Wait(0.2);
        SoundController.FadeOutMusic(0.3f);
        // No time passes between the two calls, so the fade-in must win over a fade-out that has
        // just begun.
        SoundController.FadeInMusic();
        Host.Wait(0.5);
        Assert.Equal(1, intro.Volume);

        SoundController.FadeOutMusic(0.3f);
        SoundController.SwitchMusic(false);
        SoundController.FadeInMusic();
        Host.Wait(0.5);

        // A fade-in doesn't undo the switch: the intro plays on, unheard.
        Assert.Equal((0, true), (intro.Volume, intro.IsPlaying));
    }

    [Fact]
    public void ASixthEffectIsDropped()
    {
        for (var i = 0; i < 5; i++) SoundController.PlaySound(Tracks.ItemSelected);
        SoundController.PlaySound(Tracks.Fanfare);
        Host.Wait(SoundController.GetTrackLength(Tracks.ItemSelected) + 0.1);
        // The five short effects are over by now, so any sound would come from the fanfare.
        Assert.Equal(0, LoudestOf(0.5));

        SoundController.PlaySound(Tracks.Fanfare);
        Assert.InRange(LoudestOf(0.5), 0.05f, 1);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnAdHasThePlayersEarsUntilItEnds(bool isWatched)
    {
        var intro = SoundController.PlayIntro(Tracks.CobbleFordIntro)!;
        SoundController.PauseAndSubscribeUnpauseMusicAfterAds();
        Host.Wait(1);
        Assert.Equal(0, intro.Position);

        (isWatched ? AdsManager.onAdSuccess : AdsManager.onAdFailure)!();
        Host.Wait(1);

        // One second of playing is about 48,000 samples, so the second spent in the ad isn't
        // counted.
        Assert.Equal(48_000, intro.Position, 1000.0);
    }

    float LoudestOf(double seconds) => Host.Listen(seconds).Max(static sample => Math.Abs(sample.X));
}
