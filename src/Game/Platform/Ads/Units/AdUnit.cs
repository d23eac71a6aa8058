using VrelStudios;

namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>Turns the mediation callbacks of one ad format into the game's events. Callbacks of other ad units are ignored.</summary>
public abstract class AdUnit : Component
{
    string standardId = "";
    string bidTuningId = "";
    Action? unregister;

    /// <summary>False without an ad unit id: the end of a show would be missed, so no ad counts as ready.</summary>
    public bool IsListening => standardId != "";

    protected abstract AdCallbacks Callbacks { get; }

    protected AdsManager Manager => Object.Get<AdsManager>()!;

    protected static int Level => GlobalVariables.GameData?.Player?.CheckPointRealStage ?? 0;

    /// <summary>Reads the ad unit ids and registers the callbacks, once.</summary>
    public void Initialize()
    {
        if (unregister is not null)
            return;

        var settings = VrelSettingsService.GetSettings<VrelAdsSettings>();
        var (standard, bidTuning) = ReadIds(settings);
        (standardId, bidTuningId) = (standard ?? "", settings.enableBidTuning ? bidTuning ?? "" : "");
        unregister = Callbacks.Add(new AdCallbacks
        {
            Loaded = (id, ad) => When(IsStandard(id), () => OnLoaded(ad)),
            LoadFailed = (id, error) => When(IsOwn(id), () => OnLoadFailed(id, error)),
            Displayed = (id, ad) => When(IsOwn(id), () => OnDisplayed(ad)),
            DisplayFailed = (id, error, ad) => When(IsOwn(id), () => OnDisplayFailed(id, error, ad)),
            RevenuePaid = (id, ad) => When(IsOwn(id), () => OnRevenuePaid(id, ad)),
            Clicked = (id, ad) => When(IsOwn(id), () => OnClicked(ad)),
            RewardReceived = (id, ad) => When(IsOwn(id), () => OnRewardReceived(ad)),
            Hidden = (id, ad) => When(IsOwn(id), () => OnHidden(ad)),
        });
    }

    protected abstract (string? Standard, string? BidTuning) ReadIds(VrelAdsSettings settings);

    protected abstract void OnLoaded(AdInfo ad);

    protected abstract void OnLoadFailed(string adUnitId, AdError error);

    protected abstract void OnRevenuePaid(string adUnitId, AdInfo ad);

    protected abstract void OnClicked(AdInfo ad);

    protected virtual void OnDisplayed(AdInfo ad) { }

    protected virtual void OnDisplayFailed(string adUnitId, AdError error, AdInfo? ad) { }

    protected virtual void OnRewardReceived(AdInfo ad) { }

    protected virtual void OnHidden(AdInfo ad) { }

    protected bool IsStandard(string adUnitId) => IsListening && adUnitId == standardId;

    /// <summary>The action is dropped if the unit is destroyed before the main thread gets to it.</summary>
    protected void OnMainThread(string label, Action action) => IAdMediation.Current.RunOnMainThread(label, () => When(this.Exists(), action));

    protected override void WhenDestroyed() => unregister?.Invoke();

    bool IsOwn(string adUnitId) => IsStandard(adUnitId) || (bidTuningId != "" && adUnitId == bidTuningId);

    static void When(bool condition, Action action)
    {
        if (condition)
            action();
    }
}
