namespace VrelStudios;

/// <summary>Starts the publisher's services once per run and counts the starts.</summary>
public static class VrelCore
{
    const string SessionCountKey = "com.vrelstudios.analytics.session";

    /// <summary>A handler added after initialisation is never called: check <see cref="IsInitialized"/> first.</summary>
    public static event Action? OnInitialized { add => Current.Initialized += value; remove => Current.Initialized -= value; }

    public static event DeleteProgressConfirmedAction OnDeleteProgressConfirmed
    {
        add => Current.DeleteProgressHandlers.Add(value);
        remove => Current.DeleteProgressHandlers.Remove(value);
    }

    public static bool IsInitialized => Current.IsInitialized;

    public static int SessionCount => Preferences.GetInt(SessionCountKey);

    static State Current => Runtime.Current.Part<State>();

    /// <summary>Starts the SDK's own modules and then the given ones. A module that fails is logged and skipped.</summary>
    public static void Initialize(params Action[] additionalModules)
    {
        if (IsInitialized)
            return;

        Preferences.SetInt(SessionCountKey, SessionCount + 1);
        Action[] modules =
        [
            VrelUserData.RecordInstall, GlobalConfigHandler.Initialize, WhoAmIService.Initialize, VrelAnalytics.Initialize, VrelAds.Initialize,
            .. additionalModules,
        ];
        foreach (var module in modules)
            VrelLog.Guard(module, "[VrelCore] A module failed to start");

        Current.IsInitialized = true;
        Current.Initialized?.Invoke();
    }

    /// <summary>Runs the deletion handlers one after another, once the player has confirmed.</summary>
    public static async Task ConfirmDeleteProgress()
    {
        foreach (var handler in Current.DeleteProgressHandlers.ToArray())
            await handler();
    }

    sealed class State
    {
        public readonly List<DeleteProgressConfirmedAction> DeleteProgressHandlers = [];
        public Action? Initialized;
        public bool IsInitialized;
    }
}

public delegate Task DeleteProgressConfirmedAction();
