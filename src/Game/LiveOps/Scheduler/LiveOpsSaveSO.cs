/*
 * Holds the states and first-launch ticks that LiveOpsManager loads and writes back as one.
 */
using Quenmarsh.Core.SaveSystem;

namespace Quenmarsh.LiveOps;

/// <summary>The scheduler's save file.</summary>
public sealed class LiveOpsSaveSO : SavedObjectBaseSO<LiveOpsSaveData>;

public sealed class LiveOpsSaveData
{
    public List<LiveOpRuntimeState?>? states = [];
    public long firstLaunchTicks;
}
