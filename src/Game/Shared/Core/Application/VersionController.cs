/*
 * Records in Preferences which application version was installed first, which one ran before the
 * present one and which one runs now. InitVersion compares the stored current version with the
 * device's and shifts the values along. The plain getters fall back to the running version where a
 * key is missing, while GetRawVersionKeyState reports what is really stored.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Stores the install, previous and current application versions.</summary>
public sealed class VersionController : Component
{
    const string VersionPrefix = "Version_";

    public static VersionController? Instance => The<VersionController>();

    static string ApplicationVersion => Runtime.Current.Host.Device.Version;

    public void InitVersion()
    {
        if (!HasKey(KeyTypes.Install))
        {
            Set(KeyTypes.Install, ApplicationVersion);
            Set(KeyTypes.Previous, ApplicationVersion);
        }
        else if (Get(KeyTypes.Current) != ApplicationVersion)
        {
            // Saves the old current version before the last statement overwrites it. With 1.0
            // installed and then 1.2 and 1.3 run, Install stays 1.0, Previous is 1.0 and then 1.2,
            // and a restart on 1.3 changes nothing.
            Set(KeyTypes.Previous, Get(KeyTypes.Current));
        }

        Set(KeyTypes.Current, ApplicationVersion);
    }

    public bool HasKey(KeyTypes kind) => Preferences.Has(VersionPrefix + kind);

    public void Set(KeyTypes kind, string value) => Preferences.SetText(VersionPrefix + kind, value);

    public string Get(KeyTypes kind) => Preferences.GetText(VersionPrefix + kind);

    public string GetValueOrDefault(KeyTypes kind) => HasKey(kind) ? Get(kind) : ApplicationVersion;

    public string GetInstallVersion() => GetValueOrDefault(KeyTypes.Install);

    public string GetPreviousVersion() => GetValueOrDefault(KeyTypes.Previous);

    public string GetCurrentVersion() => GetValueOrDefault(KeyTypes.Current);

    public RawVersionKeyState GetRawVersionKeyState() => new(
        HasKey(KeyTypes.Install), HasKey(KeyTypes.Previous), HasKey(KeyTypes.Current),
        Get(KeyTypes.Install), Get(KeyTypes.Previous), Get(KeyTypes.Current));

    protected override void WhenCreated() => Object.Survive();

    /// <summary>
    /// The member names are part of the Preferences keys, such as Version_Install, so renaming one
    /// loses its stored value.
    /// </summary>
    public enum KeyTypes { Install, Previous, Current }

    /// <summary>The stored values without fallbacks; a missing version is empty.</summary>
    public readonly record struct RawVersionKeyState(
        bool HasInstall, bool HasPrevious, bool HasCurrent, string Install, string Previous, string Current)
    {
        public bool HasAnyKey => HasInstall || HasPrevious || HasCurrent;

        public bool HasAllKeys => HasInstall && HasPrevious && HasCurrent;
    }
}
