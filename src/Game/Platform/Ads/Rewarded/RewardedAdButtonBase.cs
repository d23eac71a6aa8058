using Quenmarsh.Vellacor.Endless.Ads;
using Quenmarsh.Vellacor.Endless.RVCap;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Makes the button on its object show a rewarded ad. The button is enabled while an ad is ready and its cap has a charge left.</summary>
public abstract class RewardedAdButtonBase : Component
{
    const int RefreshIntervalFrames = 61;

    int frameCount;
    Tween? indicateTween;
    object? monetizationOwner;

    /// <summary>The rewarded-ad count at the last reported click, and at the last click without a ready ad.</summary>
    int lastRewardedCountForEventBase = -1;
    int lastRewardedNotReadyCount = -1;

    public abstract string RewardedPlacementName { get; }

    protected abstract AdsRewardType RequestRewardType { get; }

    /// <summary>The daily cap that disables the button. Subclasses claim it when they grant the reward.</summary>
    protected virtual RVCapControllerBase? Cap => null;

    /// <summary>What the ad pays, for analytics.</summary>
    protected virtual MProductData? RewardProduct => null;

    protected virtual bool IsReady => AdsManager.IsRewardedReady && Cap?.IsEmpty() != true;

    /// <summary>The screen that was set as owner, else the nearest one around the button.</summary>
    object? Owner => monetizationOwner ?? (object?)Object.GetInParents<IMonetizationButtonTrackable>() ?? Object.GetInParents<IMonetizationUITrackable>();

    string Location => (Owner as IMonetizationButtonTrackable)?.MonetizationLocation ?? (Owner as IMonetizationUITrackable)?.MonetizationLocation ?? "";

    public void SetMonetizationOwner(Component? owner)
    {
        monetizationOwner = owner is IMonetizationButtonTrackable or IMonetizationUITrackable ? owner : null;
        if (owner is not null && monetizationOwner is null)
            AdsLog.Failure($"[MonetizationUI] Invalid rewarded owner on {Object.Path}. Owner: {owner.GetType().Name}");
    }

    /// <summary>Draws attention to the button with a short punch.</summary>
    public void Indicate()
    {
        indicateTween?.Kill();
        Object.Transform.Scale = Vector3.One;
        indicateTween = this.Punch(0.25f, 1, 1, 0.2f).OnComplete(() => Object.Transform.Scale = Vector3.One);
    }

    /// <summary>The economy record of one earned item.</summary>
    protected static MProductData Earned(ItemType type, ItemName name, int amount = 1) =>
        new(ProcessType.Earned, ProcessName.InGame) { ReceivedList = { new MProduct(type, name, amount) } };

    protected override void WhenCreated() => Object.Get<Button>()!.Clicked = OnRewardedButtonClicked;

    protected override void WhenActive()
    {
        if (Cap is { } cap)
            this.Listen([cap.CountChangedEvent, RVCapEventTypes.CHECK_USED_COUNT], OnRVCapCountChanged);

        HandleInteractionOfButton();
        MonetizationUITracking.RaiseRewardedImpression(Location, this);
    }

    protected override void EachFrame()
    {
        if (++frameCount >= RefreshIntervalFrames)
            HandleInteractionOfButton();
    }

    protected virtual void HandleInteractionOfButton()
    {
        frameCount = 0;
        Object.Get<Button>()!.Interactable = IsReady;
    }

    /// <summary>Called when the <see cref="Cap"/> is used, changed or reset.</summary>
    protected virtual void OnRVCapCountChanged() => HandleInteractionOfButton();

    /// <summary>Requests the ad. Override it to check conditions first, or to grant without an ad.</summary>
    protected virtual void OnRewardedButtonClicked() => HandleRewardClickWithRVAd();

    /// <returns>False if no ad was ready; then neither callback runs.</returns>
    protected bool HandleRewardClickWithRVAd()
    {
        RaiseInjectedMonetizationClickEvent();
        ReportOnce("RewardedPre", ref lastRewardedCountForEventBase);
        if (!AdsManager.IsRewardedReady || AdsController.Instance is not { } ads)
        {
            ReportOnce("RewardedNotReady", ref lastRewardedNotReadyCount);
            return false;
        }

        ads.ShowRewardedVideoWithType(RewardedPlacementName, OnRewardedCompleted, OnRewardedClosed, RequestRewardType, RewardProduct);
        return true;
    }

    /// <summary>Called when the reward is earned. Overrides grant it and then call the base, which announces it.</summary>
    protected virtual void OnRewardedCompleted() => SendRewardedEvent();

    /// <summary>Called when the ad closes or fails, with or without a reward.</summary>
    protected abstract void OnRewardedClosed();

    protected void SendRewardedEvent()
    {
        AdsController.Instance?.RewardType = RequestRewardType;
        EventTypes.REWARDED_AD_RECEIVED.Raise(new RewardedAdReceivedEventParameters(RequestRewardType.ToString(), GetSetPlayerDataValues.GetRV_Count()));
    }

    void RaiseInjectedMonetizationClickEvent()
    {
        var uiName = string.IsNullOrWhiteSpace(RewardedPlacementName) ? Location : RewardedPlacementName;
        if (Location == "" || !MonetizationUITracking.TryRaiseOwnerClick(Owner, uiName, MonetizationUIType.rv))
            AdsLog.Failure($"[MonetizationUI] Missing injected rewarded owner on {Object.Path}");
    }

    /// <summary>Reports at most once per rewarded-ad count.</summary>
    static void ReportOnce(string type, ref int lastCount)
    {
        var count = GetSetPlayerDataValues.GetRV_Count();
        if (count == lastCount)
            return;

        lastCount = count;
        AdsReports.SendWatch(type, "RewardedCount", count);
    }
}
