namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>The switches of cloud accounts and cloud save, fixed once per splash.</summary>
public static class CloudRollout
{
    static Scene? openSplash;
    static bool isFrozen;

    public static bool AccountsEnabled { get; private set; }

    public static bool SaveEnabled { get; private set; }

    /// <summary>An account needs a save that it can restore.</summary>
    public static bool CanChangeAccount => AccountsEnabled && SaveEnabled;

    /// <summary>Turns both switches off until they are frozen. A second call for the same splash does nothing.</summary>
    public static void BeginSplash(Scene splash)
    {
        if (openSplash != splash)
            (openSplash, isFrozen, AccountsEnabled, SaveEnabled) = (splash, false, false, false);
    }

    /// <summary>Takes the values of the configuration, which count until the next splash.</summary>
    public static void FreezeFromRemoteConfig()
    {
        if (GlobalVariables.RemoteConfigRecord is { } config)
            Freeze(config.CloudAccountsEnabled, config.CloudSaveEnabled);
        else
            Freeze(accounts: true, save: false);
    }

    internal static void Freeze(bool accounts, bool save)
    {
        if (openSplash is not null && !isFrozen)
            (isFrozen, AccountsEnabled, SaveEnabled) = (true, accounts, save);
    }
}
