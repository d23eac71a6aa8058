namespace UiKit;

/// <summary>The colours of the landscape around the castle. Gradients run from top to bottom.</summary>
public sealed record SceneryColors(SceneryColors.Ramp Sky, SKColor FarHills, SKColor NearHills, SceneryColors.Ramp Meadow, SceneryColors.Ramp Leaves)
{
    public static SceneryColors Day { get; } = new(
        new(Palette.Sky, SKColor.Parse("#9BDBE6"), SKColor.Parse("#FFF2CF")),
        SKColor.Parse("#7CC0AE"),
        SKColor.Parse("#62B377"),
        new(SKColor.Parse("#A6E06F"), SKColor.Parse("#6CC45C"), SKColor.Parse("#46A159")),
        new(SKColor.Parse("#A5E46F"), SKColor.Parse("#57B94B"), SKColor.Parse("#379A4C")));

    /// <summary>None bloom in the snow.</summary>
    public bool HasFlowers { get; init; } = true;

    public readonly record struct Ramp(SKColor Top, SKColor Middle, SKColor Bottom);
}
