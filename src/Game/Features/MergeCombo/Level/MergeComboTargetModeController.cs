namespace Quenmarsh.Vellacor.Endless;

/// <summary>Puts the combo counter on its object to the side that the target display leaves free.</summary>
public sealed class MergeComboTargetModeController : TargetModeBehaviourBase
{
    public enum IndicatorSide { Left, Right }

    /// <summary>The first matching entry applies.</summary>
    public IReadOnlyList<IndicatorSideSettings> ModeSettings { get; set; } = [];

    public override void Apply(int mode)
    {
        if (ModeSettings.FirstOrDefault(settings => settings.AppliesTo(mode)) is { } found)
            Object.Get<MergeComboLightningsCanvas>()?.SetIndicatorSide(found.Side == IndicatorSide.Left);
    }

    public sealed record IndicatorSideSettings(IndicatorSide Side, params int[] Modes) : TargetModeSettingsBase(Modes);
}
