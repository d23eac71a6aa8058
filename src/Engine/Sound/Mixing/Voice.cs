using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>One sound that is being played. The mixer keeps a fixed number of them and uses them again and again.</summary>
sealed class Voice
{
    /// <summary>A sound that comes later than this after its cause is worse than none.</summary>
    const int LongestWait = SoundMixer.Rate * 60 / 1000;

    /// <summary>Samples at both ends that only help to draw the curve. They are as good as silent.</summary>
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

    /// <summary>Which play this is; a handle of an earlier one no longer fits.</summary>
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

    /// <summary>Ends it within some seconds; at once still means a few milliseconds, or it would click.</summary>
    public void Stop(float seconds) => fadePerBlock = Math.Min(1, SoundMixer.BlockFrames / Math.Max(1, seconds * SoundMixer.Rate));

    public void Free()
    {
        clip = null;
        Turn++;
    }

    /// <summary>Lets a block of time pass unheard.</summary>
    public void Skip(int frames)
    {
        position += frames * step;
        if (clip != null && (IsFading || position >= clip.Length))
            Free();
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Mix(MixBlock block)
    {
        if (clip!.Samples.Ready is not { } samples)
        {
            waited += SoundMixer.BlockFrames;
            if (waited > LongestWait || IsFading)
                Free();

            return;
        }

        var first = Math.Min(delay, SoundMixer.BlockFrames);
        delay -= first;
        fade = Math.Max(0, fade - fadePerBlock);

        var change = (volume * fade - gain) / SoundMixer.BlockFrames;
        var send = clip.Recipe.Room;
        var loudest = 0f;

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

        if (first < SoundMixer.BlockFrames)
            Loudness = loudest;
        if (fade == 0 || position >= samples.Length - Border)
            Free();
    }

    /// <summary>The point of a smooth curve through the four samples around it.</summary>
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
        var slope = (next - before) / 2;
        var bend = before - 2.5f * here + 2 * next - after / 2;
        var twist = (after - before) / 2 + 1.5f * (here - next);
        return ((twist * part + bend) * part + slope) * part + here;
    }
}
