namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows the home background that belongs to the player's level.</summary>
public sealed class HomepageBackgroundMetaController : Component
{
    Castle castle = null!;

    protected override void BuildLook() => castle = Kit.Castle(this);

    protected override void WhenActive() => castle.Goal = GlobalVariables.CurrentLevelData.TargetList[^1].targetNumberValue;
}
