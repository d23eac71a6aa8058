namespace Quenmarsh.Vellacor.Endless;

/// <summary>The combo rush. It isn't active yet.</summary>
[StandIn("combo rush")]
public sealed class MergeComboController : Component
{
    public static MergeComboController? Instance => The<MergeComboController>();

    /// <summary>Has the player a multiplier to show when a level is complete?</summary>
    public bool CanShowMergeComboMultiplierAtCompleteUI => false;
}
