/*
 * Plays one clip at a chosen pitch, volume and pan by adding it, block by block, to a shared mix.
 * Start claims the voice, then Mix or Skip moves it on and frees it once the clip or a fade has
 * ended; a null clip marks it as free. Nothing here locks, so callers that change a voice must
 * hold the lock of its bus.
 */
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>One playing sound. The mixer reuses a fixed pool of voices.</summary>
sealed class Voice
{
    /// <summary>A sound whose samples take longer than this to synthesise is dropped.</summary>
    const int LongestWait = SoundMixer.Rate * 60 / 1000;

    /// <summary>Near-silent samples at both ends, used only for interpolation.</summary>
    const int Border = 2;

    SoundClip? clip;
    double position;
    double step;
    int delay;
    int waited;
    float gain;
    float volume;
    float left;
    float right;
    float fade;
    float fadePerBlock;

    /// <summary>Counts the uses of this voice, to invalidate old handles.</summary>
    public int Turn { get; private set; }

    public bool IsFree => clip == null;

    public bool IsFading => fadePerBlock > 0;

    /// <summary>How loud it was a moment ago.</summary>
    public float Loudness { get; private set; }

    public float Volume
    {
        set => volume = value;
    }

    public void Start(SoundClip sound, float volume, float pitch, float pan, int delay)
    {
        Turn++;
        clip = sound;
        position = Border;
        // Clip samples per output frame: a recipe rate of 24000 at pitch 1 gives 0.5, so each
        // sample lasts two frames.
        step = pitch * sound.Recipe.Rate / SoundMixer.Rate;
        waited = 0;
        gain = this.volume = volume;
        left = Math.Min(1, 1 - pan);
        right = Math.Min(1, 1 + pan);
        fade = 1;
        fadePerBlock = 0;
        Loudness = volume;
        this.delay = delay;
    }

    /// <summary>Fades out. Even an immediate stop takes a few milliseconds, to avoid a click.</summary>
    public void Stop(float seconds) => fadePerBlock = Math.Min(1, SoundMixer.BlockFrames / Math.Max(1, seconds * SoundMixer.Rate));

    public void Free()
    {
        clip = null;
        Turn++;
    }

    /// <summary>Advances without mixing.</summary>
    public void Skip(int frames)
    {
        position += frames * step;
        // There is nothing to hear, so a fading voice ends at once.
        if (clip != null && (IsFading || position >= clip.Length))
            Free();
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Mix(MixBlock block)
    {
        if (clip!.Samples.Ready is not { } samples)
        {
            // Neither position nor delay moves while waiting, so a late sound still starts at its
            // beginning. Twelve blocks, 3072 frames, exceed the limit of 2880.
            waited += SoundMixer.BlockFrames;
            if (waited > LongestWait || IsFading)
                Free();

            return;
        }

        // A delay of 300 uses up this whole block and leaves 44 silent frames in the next.
        var first = Math.Min(delay, SoundMixer.BlockFrames);
        delay -= first;
        fade = Math.Max(0, fade - fadePerBlock);

        var change = (volume * fade - gain) / SoundMixer.BlockFrames;
        var send = clip.Recipe.Room;
        var loudest = 0f;

        // Stops before Between would read past the end: with 100 samples, position 97 and step
        // 0.4, 2.5 rounds up to 3 frames, at 97, 97.4 and 97.8.
        var end = Math.Min(SoundMixer.BlockFrames, first + (int)Math.Ceiling((samples.Length - Border - position) / step));

        for (var i = first; i < end; i++)
        {
            var sample = Between(samples, position) * gain;
            position += step;
            gain += change;
            loudest = Math.Max(loudest, Math.Abs(sample));

            block.Left[i] += sample * left;
            block.Right[i] += sample * right;
            block.Room[i] += sample * send;
        }

        // A voice still in its delay keeps its starting loudness, or it would look the quietest
        // and be stolen first.
        if (first < SoundMixer.BlockFrames)
            Loudness = loudest;
        if (fade == 0 || position >= samples.Length - Border)
            Free();
    }

    /// <summary>Cubic interpolation between samples.</summary>
    static float Between(float[] samples, double position)
    {
        var index = (int)position;
        var here = samples[index];
        var part = (float)(position - index);
        if (part == 0)
            return here;

        var before = samples[index - 1];
        var next = samples[index + 1];
        var after = samples[index + 2];
        // These factors make the curve pass through here at part 0 and reach next at part 1.
        var slope = (next - before) / 2;
        var bend = before - 2.5f * here + 2 * next - after / 2;
        var twist = (after - before) / 2 + 1.5f * (here - next);
        return ((twist * part + bend) * part + slope) * part + here;
    }
}
