/*
 * Writes anchors, pivot and position straight to the transforms of the parts named in the
 * settings, whenever the base class applies a mode. An unset value keeps what the transform holds
 * at that moment, including what an earlier mode wrote to it.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Repositions parts of the HUD for the target display mode.</summary>
public sealed class RectPositionTargetModeController : TargetModeBehaviourBase
{
    /// <summary>All matching entries apply, later ones overriding earlier ones.</summary>
    public IReadOnlyList<RectPositionSettings> PositionSettings { get; set; } = [];

    public override void Apply(int mode)
    {
        foreach (var settings in PositionSettings.Where(settings => settings.AppliesTo(mode)))
        {
            var at = settings.Target.Object.Transform;
            (at.AnchorMin, at.AnchorMax) = (settings.AnchorMin ?? at.AnchorMin, settings.AnchorMax ?? at.AnchorMax);
            at.Pivot = settings.Pivot ?? at.Pivot;
            // X and Y fall back separately: with X = 10 and Y unset, a position of (3, 7) becomes
            // (10, 7).
            at.AnchoredPosition = new Vector2(settings.X ?? at.AnchoredPosition.X, settings.Y ?? at.AnchoredPosition.Y);
        }
    }
}

/// <inheritdoc cref="TargetModeSettingsBase"/>
public sealed record RectPositionSettings(IPlaced Target, params int[] Modes) : TargetModeSettingsBase(Modes)
{
    public Vector2? AnchorMin { get; init; }

    public Vector2? AnchorMax { get; init; }

    public Vector2? Pivot { get; init; }

    public float? X { get; init; }

    public float? Y { get; init; }
}
