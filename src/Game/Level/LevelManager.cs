namespace Quenmarsh.Vellacor.Endless;

/// <summary>Prepares the game after its save is loaded, and loads levels.</summary>
[Order(-500)]
public sealed partial class LevelManager : Component
{
    const string DevelopmentModeKey = "Debug_DevelopmentModeActive";

    public static LevelManager? Instance => The<LevelManager>();

    /// <summary>Developers see more: the log, the debug panel, cheats.</summary>
    public BuildTypes BuildType { get; private set; } = BuildTypes.RELEASE;

    protected override void WhenCreated()
    {
        if (Runtime.Current.Host.IsDeveloper || Preferences.GetInt(DevelopmentModeKey, 0) == 1)
            BuildType = BuildTypes.DEVELOPMENT;
    }
}

public enum BuildTypes : byte { DEVELOPMENT, RELEASE }
