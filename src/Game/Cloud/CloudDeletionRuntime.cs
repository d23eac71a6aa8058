namespace Quenmarsh.Vellacor.Endless;

/// <summary>Carries out the deletion of an account.</summary>
[StandIn("cloud account")]
public static class CloudDeletionRuntime
{
    public static bool IsBusy => false;
}
