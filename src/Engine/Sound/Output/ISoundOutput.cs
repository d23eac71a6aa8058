namespace Engine;

/// <summary>Where the mixed sound goes.</summary>
public interface ISoundOutput : IDisposable
{
    SynthesisMode Making { get; }

    /// <summary>Starts pulling from the mixer. False if there is no device.</summary>
    bool Start(SoundMixer mixer);

    /// <summary>Called once per game frame. An output without its own clock pulls that much sound now.</summary>
    void Advance(float seconds);
}

/// <summary>When samples are made.</summary>
public enum SynthesisMode
{
    /// <summary>No samples are made; sounds only keep their duration.</summary>
    Never,

    /// <summary>Before the call returns, so that every run gives the same result.</summary>
    AtOnce,

    /// <summary>On worker tasks, so that no frame waits.</summary>
    OnWorkers,
}
