namespace Engine;

/// <summary>Where the mixed sound goes.</summary>
public interface ISoundOutput : IDisposable
{
    SynthesisMode Making { get; }

    /// <summary>Begins to take sound from the mixer. False: there is nothing to play it on.</summary>
    bool Start(SoundMixer mixer);

    /// <summary>A frame of the game has gone by. An output without a clock of its own takes the frame's share of sound now.</summary>
    void Advance(float seconds);
}

/// <summary>When samples are made.</summary>
public enum SynthesisMode
{
    /// <summary>Nobody listens: sounds only take their time.</summary>
    Never,

    /// <summary>Before the call returns, so that every run gives the same result.</summary>
    AtOnce,

    /// <summary>On worker tasks, so that no frame waits.</summary>
    OnWorkers,
}
