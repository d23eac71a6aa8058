namespace Quenmarsh.Vellacor.Endless;

/// <summary>A booster's button in the level. No booster has one yet.</summary>
[StandIn("boosters")]
public abstract class BoosterButtonBase : Component
{
    public abstract BoosterTypes BoosterType { get; }

    /// <summary>Draws the player's eye to it.</summary>
    /// <param name="repeatAmount">-1 = until he does something.</param>
    public abstract void IndicateBooster(int repeatAmount);
}
