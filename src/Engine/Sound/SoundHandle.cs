namespace Engine;

/// <summary>A sound that was started. Once it has ended, or if it never began, everything here does nothing.</summary>
public readonly struct SoundHandle
{
    readonly Voice? voice;
    readonly Lock? gate;
    readonly int turn;

    internal SoundHandle(Voice voice, Lock gate)
    {
        this.voice = voice;
        this.gate = gate;
        turn = voice.Turn;
    }

    public bool IsPlaying => voice != null && voice.Turn == turn;

    public void Stop(float fade = 0)
    {
        if (!IsPlaying)
            return;

        lock (gate!)
        {
            if (IsPlaying)
                voice!.Stop(fade);
        }
    }

    public void SetVolume(float volume)
    {
        if (!IsPlaying)
            return;

        lock (gate!)
        {
            if (IsPlaying)
                voice!.Volume = volume;
        }
    }
}
