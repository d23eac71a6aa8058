using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// The machine's own sound device. SDL follows the system's default device by itself, and plays into nothing when the last one is
/// unplugged.
/// </summary>
sealed unsafe class SdlSoundOutput : ISoundOutput
{
    readonly float[] samples = new float[1024 * SoundMixer.Channels];
    GCHandle self;
    SDL_AudioStream* stream;
    SoundMixer? mixer;

    public SynthesisMode Making => SynthesisMode.OnWorkers;

    public bool Start(SoundMixer mixer)
    {
        this.mixer = mixer;
        self = GCHandle.Alloc(this);
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return false;

        var format = new SDL_AudioSpec { channels = SoundMixer.Channels, format = SDL_AUDIO_F32, freq = SoundMixer.Rate };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Feed, GCHandle.ToIntPtr(self));
        return stream != null && SDL_ResumeAudioStreamDevice(stream);
    }

    /// <summary>Nothing to do: the device has a clock of its own.</summary>
    public void Advance(float seconds) { }

    public void Dispose()
    {
        SDL_DestroyAudioStream(stream);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Feed(IntPtr self, SDL_AudioStream* stream, int missing, int total) =>
        ((SdlSoundOutput)GCHandle.FromIntPtr(self).Target!).Feed(stream, missing / sizeof(float));

    /// <summary>Runs on SDL's own thread.</summary>
    void Feed(SDL_AudioStream* into, int missing)
    {
        try
        {
            for (; missing > 0 && mixer != null; missing -= samples.Length)
            {
                var count = Math.Min(missing, samples.Length);
                mixer.Fill(samples.AsSpan(0, count));
                fixed (float* start = samples)
                    SDL_PutAudioStreamData(into, (IntPtr)start, count * sizeof(float));
            }
        }
        catch (Exception error)
        {
            mixer = null;
            Log.Error("Sound output failed; the game stays silent", error);
        }
    }
}
