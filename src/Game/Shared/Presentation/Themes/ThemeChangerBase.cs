/*
 * Chooses a screen's profile when the component becomes active, by looking up the configured id
 * among the subclass's bindings, and hands it to the subclass's ApplyThemeVisuals.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Applies the configured theme to a screen, or its default profile.</summary>
/// <typeparam name="TProfile">The screen's theme data.</typeparam>
public abstract class ThemeChangerBase<TProfile> : Component where TProfile : class
{
    /// <summary>The default profile.</summary>
    protected abstract TProfile? ThemeProfile { get; }

    protected virtual IReadOnlyList<(string? ThemeId, TProfile? Profile)> ThemeProfiles => [];

    public void ApplyThemeById(string? themeId)
    {
        // Bindings without a profile are skipped, so they end at the default as an unknown id
        // does.
        var own = ThemeProfiles.FirstOrDefault(binding => binding.Profile is not null && string.Equals(binding.ThemeId, themeId, StringComparison.OrdinalIgnoreCase));
        ApplyTheme(own.Profile ?? ThemeProfile);
    }

    public void ApplyTheme(TProfile? profile)
    {
        // With no default either, the screen keeps its present look.
        if (profile is not null)
            ApplyThemeVisuals(profile);
    }

    protected override void WhenActive() => ApplyThemeById(GlobalVariables.RemoteConfigRecord?.ActiveTheme);

    protected abstract void ApplyThemeVisuals(TProfile profile);
}
