using Quenmarsh.Vellacor.Endless.DDASystem.DDAControllers;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reads the difficulty engine's chapters. There are none yet.</summary>
[StandIn("difficulty")]
public sealed partial class DDAResolver : Component
{
    public static DDAResolver? Instance => The<DDAResolver>();

    /// <summary>The first level at which any chapter can deal the coin; 0 if none does.</summary>
    public int GetFirstInGameElementActivationCheckpoint(DDAInGameElementType element) => 0;

    /// <summary>For each level of the configured chapters, the resolved element parameters of all its difficulty settings.</summary>
    public IReadOnlyDictionary<int, List<DDAIGEParams>> GetInGameElementsByCheckpoint() => new Dictionary<int, List<DDAIGEParams>>();
}

public enum DDAInGameElementType { HiddenVudo, RainbowVudo, IcedVudo, StickedVudo }
