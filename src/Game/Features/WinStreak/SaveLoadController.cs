namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The win streak's own save. It is in no scene yet.</summary>
[StandIn("win streak")]
public sealed class SaveLoadController : Component
{
    public static SaveLoadController? Instance => The<SaveLoadController>();

    public int GetLastCheckpoint() => 0;
}
