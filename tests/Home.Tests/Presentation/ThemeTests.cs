/*
 * Checks how ThemeChangerBase turns the configured theme into a profile: adding Refresh to a
 * screen applies one, which ApplyThemeVisuals records in Worn.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Presentation;

public sealed class ThemeTests : IDisposable
{
    readonly HeadlessGame game = Stage.Play();

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("Winter", "snow")]
    [InlineData("summer", "usual")]
    [InlineData(null, "usual")]
    public void A_screen_uses_the_configured_theme(string? theme, string worn)
    {
        GlobalVariables.RemoteConfigRecord = theme is null ? null! : new RemoteConfigData { ActiveTheme = theme };
        Assert.Equal(worn, new SceneObject("Screen").Add<Refresh>().Worn);
    }

    sealed class Refresh : ThemeChangerBase<string>
    {
        public string? Worn { get; private set; }

        protected override string ThemeProfile => "usual";

        /// <summary>
        /// "Winter" matches despite its capital. The summer entry has no profile and falls back to
        /// ThemeProfile, as does a missing configuration record.
        /// </summary>
        protected override IReadOnlyList<(string? ThemeId, string? Profile)> ThemeProfiles => [("summer", null), ("winter", "snow")];

        protected override void ApplyThemeVisuals(string profile) => Worn = profile;
    }
}
