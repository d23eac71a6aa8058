using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// The machine's own sound device. SDL follows the system's default device by itself, and plays into nothing when the last one is
/// unplugged.
/// </summary>
public sealed unsafe class SdlSoundOutput : ISoundOutput
{
    readonly float[] samples = new float[1024 * SoundMixer.Channels];
    GCHandle self;
    SDL_AudioStream* stream;
    SoundMixer? mixer;

    public SoundMaking Making => SoundMaking.OnWorkers;

    public bool Start(SoundMixer mixer)
    {
        this.mixer = mixer;
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return false;

        self = GCHandle.Alloc(this);
        var format = new SDL_AudioSpec { channels = SoundMixer.Channels, format = SDL_AUDIO_F32, freq = SoundMixer.Rate };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Feed, GCHandle.ToIntPtr(self));
        return stream != null && SDL_ResumeAudioStreamDevice(stream);
    }

    public void Advance(float seconds)
    {
    }

    public void Dispose()
    {
        if (stream != null)
            SDL_DestroyAudioStream(stream);

        stream = null;
        if (self.IsAllocated)
            self.Free();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Feed(IntPtr self, SDL_AudioStream* stream, int additional, int total) =>
        ((SdlSoundOutput)GCHandle.FromIntPtr(self).Target!).Feed(additional / sizeof(float));

    void Feed(int wanted)
    {
        while (wanted > 0)
        {
            var count = Math.Min(wanted, samples.Length);
            mixer!.Fill(samples.AsSpan(0, count));
            fixed (float* start = samples)
                SDL_PutAudioStreamData(stream, (IntPtr)start, count * sizeof(float));

            wanted -= count;
        }
    }
}
