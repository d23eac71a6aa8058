namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>Base of the multiplier strips: one label per step, a fill, and a gold plate with a hat on the selected step.</summary>
public abstract partial class HatRushMultiplierTrack : MultiplierTrack
{
    protected static int LastStep => HatRushController.HatRushMultiplierValues.Length - 1;

    protected static HatRushController Race => HatRushController.Instance!;

    protected override Picture Plate => plate;

    protected override Picture Token => hat;
}
