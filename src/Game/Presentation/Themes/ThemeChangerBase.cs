namespace Quenmarsh.Vellacor.Endless;

/// <summary>Dresses a screen in the theme that the configuration names, or in its usual one.</summary>
/// <typeparam name="TProfile">What the screen must know of a theme.</typeparam>
public abstract class ThemeChangerBase<TProfile> : Component where TProfile : class
{
    /// <summary>For every theme that has none of its own.</summary>
    protected abstract TProfile? ThemeProfile { get; }

    protected virtual IReadOnlyList<(string? ThemeId, TProfile? Profile)> ThemeProfiles => [];

    public void ApplyThemeById(string? themeId)
    {
        var own = ThemeProfiles.FirstOrDefault(binding => binding.Profile is not null && string.Equals(binding.ThemeId, themeId, StringComparison.OrdinalIgnoreCase));
        ApplyTheme(own.Profile ?? ThemeProfile);
    }

    public void ApplyTheme(TProfile? profile)
    {
        if (profile is not null)
            ApplyThemeVisuals(profile);
    }

    protected override void WhenActive() => ApplyThemeById(GlobalVariables.RemoteConfigRecord?.ActiveTheme);

    protected abstract void ApplyThemeVisuals(TProfile profile);
}
