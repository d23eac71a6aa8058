namespace Engine;

/// <summary>The few milliseconds of sound that are mixed at a time.</summary>
sealed class MixBlock
{
    public float[] Left { get; } = new float[SoundMixer.BlockFrames];

    public float[] Right { get; } = new float[SoundMixer.BlockFrames];

    /// <summary>The reverb input.</summary>
    public float[] Room { get; } = new float[SoundMixer.BlockFrames];

    public void Clear()
    {
        Array.Clear(Left);
        Array.Clear(Right);
        Array.Clear(Room);
    }
}
