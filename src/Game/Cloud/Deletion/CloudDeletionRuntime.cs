namespace Quenmarsh.Vellacor.Endless;

/// <summary>Carries out the deletion of an account.</summary>
[StandIn("cloud")]
public static class CloudDeletionRuntime
{
    public static bool IsBusy => false;

    /// <summary>Finishes a pending deletion. There is never one yet.</summary>
    public static IEnumerator<Wait> BeforeGameScene()
    {
        yield break;
    }
}
