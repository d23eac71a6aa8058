namespace Quenmarsh.Vellacor.Endless;

/// <summary>The hat rush. It isn't active yet.</summary>
[StandIn("hat rush")]
public sealed class HatRushController : Component
{
    public static HatRushController? Instance => The<HatRushController>();

    /// <summary>Has the player a multiplier to show when a level is complete?</summary>
    public bool CanShowHatRushInCheckPointUI() => false;

    public bool IsHatRushSessionActive() => false;

    public int GetMultiplierValue() => 0;

    public int GetScoreValue() => 0;

    public int GetPlayerRankValue() => 0;
}
