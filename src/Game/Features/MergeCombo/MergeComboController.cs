namespace Quenmarsh.Vellacor.Endless;

/// <summary>The combo rush. It isn't active yet.</summary>
[StandIn("combo rush")]
public sealed class MergeComboController : Component
{
    public static MergeComboController? Instance => The<MergeComboController>();

    public bool MergeComboRemoteEnabled => false;

    /// <summary>Has the player a multiplier to show when a level is complete?</summary>
    public bool CanShowMergeComboMultiplierAtCompleteUI => false;

    /// <summary>The event is switched on and the player has been offered it.</summary>
    public bool MergeComboExistAndActive() => false;

    /// <summary>Giving up would lower the multiplier.</summary>
    public bool CanShowMergeComboAreYouSure() => false;

    /// <summary>Giving up would lose the points earned in this level.</summary>
    public bool CanShowMergeComboLightningsAreYouSure() => false;
}
