namespace Services;

/// <summary>
/// An ad service without a network. Its ads are placeholder cards, which the game draws when <see cref="Changed"/> is raised
/// and ends with <see cref="Close"/>.
/// </summary>
public sealed class LocalAdMediation : IAdMediation
{
    const string NetworkName = "local";
    const double LateSeconds = 3;

    readonly Dictionary<string, AdFormat> loaded = [];
    readonly Dictionary<string, double> bidFloors = [];
    bool isShowPending;

    public event Action? Initialized;

    /// <summary>Raised when <see cref="Showing"/> or <see cref="IsBannerVisible"/> changes.</summary>
    public event Action? Changed;

    public event Action? DebuggerRequested;

    /// <summary>Null if the host brings another service.</summary>
    public static LocalAdMediation? Current => IAdMediation.Current as LocalAdMediation;

    /// <summary>Lets tests and developers provoke failures.</summary>
    public LocalAdBehavior Behavior { get; set; }

    /// <summary>The simulated revenue of one impression, in USD.</summary>
    public double Revenue { get; set; } = 0.01;

    /// <summary>The full-screen ad being shown.</summary>
    public AdInfo? Showing { get; private set; }

    public bool IsBannerVisible { get; private set; }

    public bool IsInitialized { get; private set; }

    public AdCallbacks Banner { get; } = new();

    public AdCallbacks Interstitial { get; } = new();

    public AdCallbacks Rewarded { get; } = new();

    double Delay => Behavior == LocalAdBehavior.Late ? LateSeconds : 0;

    public void Initialize()
    {
        if (IsInitialized)
            return;

        IsInitialized = true;
        Initialized?.Invoke();
    }

    public void Load(AdFormat format, string adUnitId) => Later("Loading an ad", Delay, () =>
    {
        if (Revenue < bidFloors.GetValueOrDefault(adUnitId))
        {
            CallbacksOf(format).LoadFailed?.Invoke(adUnitId, AdError.NoFill);
            return;
        }

        loaded[adUnitId] = format;
        CallbacksOf(format).Loaded?.Invoke(adUnitId, Describe(format, adUnitId, ""));
    });

    public bool IsLoaded(string adUnitId) =>
        Behavior != LocalAdBehavior.NotReady && !string.IsNullOrEmpty(adUnitId) && loaded.TryGetValue(adUnitId, out var format)
        && (format == AdFormat.Banner || (Showing is null && !isShowPending));

    public bool Show(string adUnitId, string placement)
    {
        if (!IsLoaded(adUnitId) || loaded[adUnitId] == AdFormat.Banner)
            return false;

        var ad = Describe(loaded[adUnitId], adUnitId, placement);
        var fails = Behavior == LocalAdBehavior.Failing;
        loaded.Remove(adUnitId);
        isShowPending = true;
        if (!fails)
            SetShowing(ad);

        Later("Showing an ad", 0, () => ReportDisplay(ad, fails));
        return true;
    }

    /// <summary>The player tapped the ad.</summary>
    public void Click()
    {
        if (Showing is { } ad)
            CallbacksOf(ad.Format).Clicked?.Invoke(ad.AdUnitIdentifier, ad);
    }

    /// <summary>Ends the full-screen ad. Only a rewarded ad that was watched to its end pays.</summary>
    public void Close(bool wasWatched)
    {
        if (Showing is not { } ad || isShowPending)
            return;

        SetShowing(null);
        if (Delay == 0)
        {
            ReportEnd(ad, wasWatched);
            return;
        }

        isShowPending = true;
        Later("Closing an ad", Delay, () => ReportEnd(ad, wasWatched));
    }

    public bool ShowBanner(string adUnitId)
    {
        if (!IsLoaded(adUnitId))
            return false;

        if (!IsBannerVisible)
        {
            IsBannerVisible = true;
            Changed?.Invoke();
            Banner.RevenuePaid?.Invoke(adUnitId, Describe(AdFormat.Banner, adUnitId, "BANNER"));
        }

        return true;
    }

    public void HideBanner()
    {
        IsBannerVisible = false;
        Changed?.Invoke();
    }

    public void SetBidFloor(string adUnitId, double floor) => bidFloors[adUnitId] = floor;

    /// <summary>All callbacks of this service already run on the main thread.</summary>
    public void RunOnMainThread(string label, Action action) => RunGuarded(label, action);

    public void ShowDebugger() => DebuggerRequested?.Invoke();

    void SetShowing(AdInfo? ad)
    {
        Showing = ad;
        Changed?.Invoke();
    }

    void ReportDisplay(AdInfo ad, bool fails)
    {
        isShowPending = false;
        var callbacks = CallbacksOf(ad.Format);
        if (fails)
        {
            callbacks.DisplayFailed?.Invoke(ad.AdUnitIdentifier, AdError.DisplayFailed, ad);
            return;
        }

        callbacks.Displayed?.Invoke(ad.AdUnitIdentifier, ad);
        callbacks.RevenuePaid?.Invoke(ad.AdUnitIdentifier, ad);
    }

    void ReportEnd(AdInfo ad, bool wasWatched)
    {
        isShowPending = false;
        var callbacks = CallbacksOf(ad.Format);

        // Guarded, because the ad must be reported as hidden even if granting the reward fails.
        if (wasWatched && ad.Format == AdFormat.Rewarded)
            RunGuarded("Granting an ad reward", () => callbacks.RewardReceived?.Invoke(ad.AdUnitIdentifier, ad));

        callbacks.Hidden?.Invoke(ad.AdUnitIdentifier, ad);
    }

    AdInfo Describe(AdFormat format, string adUnitId, string placement) => new(format, adUnitId, NetworkName, placement, Revenue, "exact");

    AdCallbacks CallbacksOf(AdFormat format) => format switch
    {
        AdFormat.Banner => Banner,
        AdFormat.Interstitial => Interstitial,
        _ => Rewarded,
    };

    /// <summary>Runs in a later frame, by real time.</summary>
    static async void Later(string label, double seconds, Action action)
    {
        if (seconds > 0)
            await Task.Delay(TimeSpan.FromSeconds(seconds), Time.Provider);
        else
            await Task.Yield();

        RunGuarded(label, action);
    }

    static void RunGuarded(string label, Action action)
    {
        try
        {
            action();
        }
        catch (Exception error)
        {
            Log.Error($"{label} failed", error);
        }
    }
}

public enum LocalAdBehavior
{
    Normal,

    /// <summary>No ad is ready.</summary>
    NotReady,

    /// <summary>Shows start, then fail to display.</summary>
    Failing,

    /// <summary>Loads, rewards and closings are reported three seconds late.</summary>
    Late,
}
