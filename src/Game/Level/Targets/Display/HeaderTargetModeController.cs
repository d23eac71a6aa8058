namespace Quenmarsh.Vellacor.Endless;

/// <summary>The plate behind the level's title: it shows where the title stands alone, as high as it must be.</summary>
public sealed class HeaderTargetModeController : TargetModeBehaviourBase
{
    /// <summary>The first that applies counts.</summary>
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
