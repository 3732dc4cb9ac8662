namespace Kestova.Game.Audio;

/// <summary>Gives the button on its node another sound than the usual click, or none.</summary>
public sealed class ButtonSound(Track? track) : Component
{
    public Track? Track => track;
}

/// <summary>Plays a click for every button whose action makes no sound of its own.</summary>
sealed class ButtonSounds : Component
{
    Routine? pending;

    protected override void Enabled() => Button.AnyClicked += OnClicked;

    protected override void Disabled() => Button.AnyClicked -= OnClicked;

    void OnClicked(Button button)
    {
        pending?.Stop();
        pending = Run(PlayUnlessAnswered(button.Node.Get<ButtonSound>() is { } own ? own.Track : Tracks.Confirm));
    }

    /// <summary>Waits out the next frame too, in which a popup that had to be built opens with its own sound.</summary>
    static IEnumerator<Wait> PlayUnlessAnswered(Track? track)
    {
        var before = SoundController.EffectsPlayed;
        yield return Wait.NextFrame;
        yield return Wait.EndOfFrame;
        if (SoundController.EffectsPlayed == before) SoundController.PlaySound(track);
    }
}
