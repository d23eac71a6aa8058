namespace Quenmarsh.Vellacor.Endless;

/// <summary>Runs challenge levels. It is in no scene yet.</summary>
[StandIn("challenge levels")]
public sealed class ChallengeModeGamePlayManager : Component
{
    /// <summary>Counts from 0.</summary>
    public int lastCLevelLevelOrderID;

    public int lastCLevelLevelUniqueID;

    public static ChallengeModeGamePlayManager? Instance => The<ChallengeModeGamePlayManager>();
}
