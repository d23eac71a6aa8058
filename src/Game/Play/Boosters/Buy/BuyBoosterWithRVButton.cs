using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The buy menu's rewarded button: one booster for a completed ad, within the daily cap and the attempt threshold.</summary>
public sealed class BuyBoosterWithRVButton : RewardedAdButtonBase
{
    /// <summary>Runs after the booster was given.</summary>
    public Action? OnPlayAction;

    public BoosterTypes BoosterType { get; set; }

    public override string RewardedPlacementName => BoosterInfo.Of(BoosterType).AdPlacement;

    /// <summary>True if the cap and the attempt threshold allow an ad now.</summary>
    public bool IsOffered => Cap?.IsEmpty() == false && RVAttemptThreshold.CanShowBoosterRV(BoosterType);

    /// <summary>Rent is reported like the rentable slot's own ad.</summary>
    protected override AdsRewardType RequestRewardType => BoosterType == BoosterTypes.RENT ? AdsRewardType.RENTSLOT : BoosterInfo.Of(BoosterType).AdRewardType;

    protected override MProductData RewardProduct => Earned(ItemType.booster, BoosterInfo.Of(BoosterType).Item);

    protected override RVCapControllerBase? Cap => BoosterInfo.Find(BoosterType)?.AdCap();

    protected override void OnRewardedButtonClicked()
    {
        if (GameStateManager.Instance?.CheckGameState(GameStates.TABLE_CHANGING) != true && IsOffered)
            base.OnRewardedButtonClicked();
    }

    protected override void OnRewardedCompleted()
    {
        BoosterController.Of(BoosterType)?.ObtainBooster(1, BoosterPurchasedSubTypes.WATCHED_REWARDED);
        SaveLoadController.Instance?.RequestGameDataSave();
        BuyBoosterMenu.FlyToButton(BoosterType, this);
        OnPlayAction?.Invoke();
        Cap?.ClaimReward();
        base.OnRewardedCompleted();
    }

    protected override void OnRewardedClosed() { }
}
