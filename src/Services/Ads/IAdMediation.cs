namespace Services;

/// <summary>Loads and shows ads by ad unit. Every show that starts ends with <c>Hidden</c> or <c>DisplayFailed</c>.</summary>
public interface IAdMediation
{
    static IAdMediation Current => Service.Of<IAdMediation, LocalAdMediation>();

    event Action? Initialized;

    bool IsInitialized { get; }

    AdCallbacks Banner { get; }

    AdCallbacks Interstitial { get; }

    AdCallbacks Rewarded { get; }

    void Initialize();

    /// <summary>Answers later with <c>Loaded</c> or <c>LoadFailed</c>. A shown full-screen ad is used up and must be loaded again.</summary>
    void Load(AdFormat format, string adUnitId);

    bool IsLoaded(string adUnitId);

    /// <summary>Starts an interstitial or rewarded ad; false if the unit has none loaded.</summary>
    bool Show(string adUnitId, string placement);

    /// <summary>False if the unit has no banner loaded.</summary>
    bool ShowBanner(string adUnitId);

    void HideBanner();

    /// <summary>Sets the lowest revenue per impression, in USD, that the unit's next loads accept.</summary>
    void SetBidFloor(string adUnitId, double floor);

    /// <param name="label">Names the action in the log if it fails.</param>
    void RunOnMainThread(string label, Action action);

    void ShowDebugger();
}

public enum AdFormat { Banner, Interstitial, Rewarded }
