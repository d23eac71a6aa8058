namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Deletes the player's cloud account.</summary>
[StandIn("cloud restore")]
public static class CloudDeletionRuntime
{
    /// <summary>Finishes a pending deletion. There is never one yet.</summary>
    public static IEnumerator<Wait> BeforeGameScene()
    {
        yield break;
    }
}
