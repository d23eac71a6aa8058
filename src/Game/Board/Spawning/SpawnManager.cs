using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Makes every coin that comes onto the table.</summary>
public sealed partial class SpawnManager : Component
{
    public static SpawnManager? Instance => The<SpawnManager>();

    /// <summary>Puts coins on the free places of a slot, one a frame, until it is full. Whoever asks starts the sequence.</summary>
    /// <param name="spawnInSlot">They appear on their places instead of flying in.</param>
    /// <param name="material">The colour of a lock and its key.</param>
    /// <param name="isCurrent">Asked before each coin; false ends the sequence.</param>
    public IEnumerator<Wait> COR_Spawn(
        SlotSystem slot,
        VudoUsageType vudoUsageType,
        VudoSpawnReason reason,
        int vudoIndex,
        int vudoCount,
        bool spawnInSlot = false,
        string guiid = "Null",
        SKColor? material = null,
        ShutterState shutterState = ShutterState.Open,
        Func<bool>? isCurrent = null) => throw new NotImplementedException();
}
