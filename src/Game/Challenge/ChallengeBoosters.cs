namespace Quenmarsh.Vellacor.Endless;

/// <summary>What the boosters need from challenge levels.</summary>
[StandIn("challenge")]
public static class ChallengeBoosters
{
    /// <summary>True while a challenge level is loaded, whatever the game state.</summary>
    public static bool HasCurrentLevel => false;

    /// <summary>The challenge screen's button for undo, free move or reverse; null for the other boosters.</summary>
    public static Component? ButtonOf(BoosterTypes type) => null;

    /// <summary>Pulses that button once.</summary>
    public static void Indicate(BoosterTypes type) { }

    /// <summary>An unlock popup was claimed in a challenge: refresh that booster's button and resume the level.</summary>
    public static void OnBoosterClaimed(BoosterTypes type) { }

    /// <summary>A slot was tapped in a challenge while free move or reverse was armed.</summary>
    public static void ApplyArmedBooster(VudoSlot slot) { }
}
