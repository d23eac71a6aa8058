namespace Quenmarsh.Vellacor.Endless;

/// <summary>Scores merges for the combo rush. It is in no scene yet.</summary>
[StandIn("combo rush")]
public sealed class MergeComboPointsController : Component
{
    public static MergeComboPointsController? Instance => The<MergeComboPointsController>();

    /// <summary>Clears the level's points and lowers the multiplier.</summary>
    public void ResetMultiplier() { }
}
