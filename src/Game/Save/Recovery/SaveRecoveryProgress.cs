namespace Quenmarsh.Vellacor.Endless;

/// <summary>Builds the table of a player whose save was lost, at the stage that is known of it.</summary>
public static class SaveRecoveryProgress
{
    /// <summary>False when that stage can't be built; none can yet.</summary>
    public static bool Prepare(int targetRealStage) => false;
}
