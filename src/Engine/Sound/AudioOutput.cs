/*
 * Plays the mixer's output on the default device through an SDL stream. TryOpen hands SDL a
 * GCHandle, which the static callback turns back into the object so that the instance method can
 * mix what SDL asks for. The handle also keeps the object alive until Dispose.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Kestova.Engine;

/// <summary>The audio device, which pulls samples from the mixer whenever its buffer runs low.</summary>
sealed unsafe class AudioOutput : IDisposable
{
    readonly Mixer mixer;
    readonly Vector2[] block = new Vector2[1024];
    readonly GCHandle self;
    SDL_AudioStream* stream;

    AudioOutput(Mixer mixer)
    {
        this.mixer = mixer;
        self = GCHandle.Alloc(this);
    }

    /// <param name="reports">Whether a failure is worth a line in the log.</param>
    public static AudioOutput? TryOpen(Mixer mixer, bool reports)
    {
        var speakers = new AudioOutput(mixer);
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Mixer.Rate };
        speakers.stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, GCHandle.ToIntPtr(speakers.self));
        // SDL opens the device paused, so playback begins only with this call.
        if (speakers.stream != null && SDL_ResumeAudioStreamDevice(speakers.stream)) return speakers;
        if (reports) Log.Warning($"The game is silent, since no loudspeakers can be opened: {SDL_GetError()}");
        speakers.Dispose();
        return null;
    }

    public void Dispose()
    {
        // The stream goes first, since its callback finds this object through the handle.
        SDL_DestroyAudioStream(stream);
        self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint speakers, SDL_AudioStream* stream, int missing, int total) =>
        ((AudioOutput)GCHandle.FromIntPtr(speakers).Target!).Fill(stream, missing);

    void Fill(SDL_AudioStream* stream, int missing)
    {
        // Rounds the bytes up to whole stereo samples of 8 bytes: 10 give (10 + 7) / 8 = 2. A need
        // of 2500 samples is met in blocks of 1024, 1024 and 452.
        for (var left = (missing + sizeof(Vector2) - 1) / sizeof(Vector2); left > 0; left -= block.Length)
        {
            var part = block.AsSpan(0, Math.Min(left, block.Length));
            mixer.Mix(part);
            fixed (Vector2* samples = part) SDL_PutAudioStreamData(stream, (nint)samples, part.Length * sizeof(Vector2));
        }
    }
}
