/*
 * Mixes a fixed pool of voices, sends them through a room and adds the result to the total at the
 * bus's volume. Play and derived classes claim voices through Begin, and the mixer calls Mix for
 * each block, or Skip when time passes without sound. All of this shares the lock in Gate, which
 * callers of Begin, Mix, Skip and Silence must already hold.
 */
namespace Engine;

/// <summary>A group of sounds with a common volume.</summary>
public class SoundBus
{
    readonly Voice[] voices;
    readonly int voiceLimit;
    readonly Room room;
    readonly MixBlock block = new();
    float gain = 1;

    internal SoundBus(Lock gate, Room room, int voiceLimit)
    {
        Gate = gate;
        this.room = room;
        this.voiceLimit = voiceLimit;

        // A few spare voices let a stolen voice fade out while its successor starts.
        voices = [.. Enumerable.Range(0, voiceLimit + 4).Select(_ => new Voice())];
    }

    /// <summary>0 to 1.</summary>
    public float Volume { get; set; } = 1;

    /// <summary>Silences the bus; the sounds keep playing.</summary>
    public bool Muted { get; set; }

    internal Lock Gate { get; }

    private protected virtual float Gain => Muted ? 0 : Volume;

    internal SoundHandle Play(SoundClip clip, float volume, float pitch)
    {
        lock (Gate)
        {
            var voice = Begin(clip, volume, pitch, pan: 0, delay: 0);
            // Made inside the lock, so that the handle records the turn of this very start.
            return new SoundHandle(voice, Gate);
        }
    }

    internal virtual void Mix(MixBlock total)
    {
        block.Clear();
        foreach (var voice in voices)
        {
            if (!voice.IsFree)
                voice.Mix(block);
        }

        room.Mix(block);

        // Glides from the last block's gain to the new one: a jump in volume from 0 to 1 rises by
        // 1/256 per frame.
        var change = (Gain - gain) / SoundMixer.BlockFrames;
        for (var i = 0; i < SoundMixer.BlockFrames; i++)
        {
            gain += change;
            total.Left[i] += block.Left[i] * gain;
            total.Right[i] += block.Right[i] * gain;
        }
    }

    internal virtual void Skip(int frames)
    {
        foreach (var voice in voices)
            voice.Skip(frames);
    }

    private protected Voice Begin(SoundClip clip, float volume, float pitch, float pan, int delay)
    {
        var voice = FindVoice();
        voice.Start(clip, volume, pitch, pan, delay);
        return voice;
    }

    private protected void Silence()
    {
        foreach (var voice in voices)
            voice.Free();

        room.Clear();
    }

    Voice FindVoice()
    {
        Voice? free = null;
        var quietest = voices[0];
        var playing = 0;

        foreach (var voice in voices)
        {
            if (voice.IsFree)
            {
                free = voice;
                continue;
            }

            if (voice.IsFading)
                continue;

            playing++;
            // The first voice is only a placeholder: if it is free or fading, a playing voice
            // replaces it.
            if (quietest.IsFree || quietest.IsFading || voice.Loudness < quietest.Loudness)
                quietest = voice;
        }

        if (playing < voiceLimit)
            return free ?? quietest;

        // At the limit, the quietest fades over one block in its own voice while the new sound
        // takes the spare. Without a spare it is cut off and reused at once.
        if (free != null)
            quietest.Stop(0);

        return free ?? quietest;
    }
}
