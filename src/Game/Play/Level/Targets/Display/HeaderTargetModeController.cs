namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows and sizes the plate behind the level's title for the target display mode.</summary>
public sealed class HeaderTargetModeController : TargetModeBehaviourBase
{
    /// <summary>The first matching entry applies.</summary>
    public IReadOnlyList<HeaderModeSettings> ModeSettings { get; set; } = [];

    public override void Apply(int mode)
    {
        if (ModeSettings.FirstOrDefault(settings => settings.AppliesTo(mode)) is not { } found)
            return;

        Object.Get<Picture>()?.Enabled = found.ShowHeaderImage;
        Object.Transform.Height = found.Height ?? Object.Transform.Height;
    }
}

/// <inheritdoc cref="TargetModeSettingsBase"/>
public sealed record HeaderModeSettings(params int[] Modes) : TargetModeSettingsBase(Modes)
{
    public bool ShowHeaderImage { get; init; } = true;

    public float? Height { get; init; }
}
