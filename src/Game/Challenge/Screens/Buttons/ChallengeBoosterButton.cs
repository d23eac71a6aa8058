namespace Quenmarsh.Vellacor.Endless;

/// <summary>A booster's tile in a challenge level. With an empty stock it opens the buy menu, or shows an ad where boosters aren't sold.</summary>
public abstract class ChallengeBoosterButton : RewardedAdButtonBase
{
    TileButton tile = null!;
    Picture adBadge = null!;
    Label rewardCount = null!;

    public abstract BoosterTypes BoosterType { get; }

    public override string RewardedPlacementName => $"Challenge{Booster.Info.Name}Booster";

    /// <summary>True while a tap would show a rewarded ad.</summary>
    public bool OffersAd => !IsSold && IsUnlocked && Booster.Stock < 1;

    protected abstract BoosterController Booster { get; }

    protected virtual bool IsUnlocked => true;

    protected virtual int UnlockStage => Booster.Info.UnlockStage();

    /// <summary>False if the booster would have nothing to act on.</summary>
    protected virtual bool HasUse => true;

    protected override MProductData RewardProduct => Earned(ItemType.booster, Booster.Info.Item);

    protected override bool IsReady => IsUnlocked && (Booster.Stock > 0 ? HasUse : IsSold || (HasUse && base.IsReady));

    static bool IsSold => GlobalVariables.RemoteConfigRecord.InGameBoostersActive;

    static bool IsBoardReady => ChallengeModeGamePlayManager.Instance is { AcceptsMoves: true, IsClearingSlots: false };

    /// <summary>Shows the lock, the stock, the plus or the ad badge.</summary>
    public void FetchAdIcon()
    {
        tile.LockedUntil = IsUnlocked ? "" : Texts.Get("Booster_UnlockAtFormat", UnlockStage);
        tile.Count = Math.Max(0, Booster.Stock);
        tile.SellsMore = IsSold;
        adBadge.Object.SetActive(OffersAd);
        rewardCount.Text = $"{Booster.RewardCountForSkipItOrReward}x";
    }

    /// <summary>Arms or uses the booster.</summary>
    protected abstract void HandleRewardClickWithFree();

    protected override void BuildLook()
    {
        tile = Object.Get<TileButton>()!;
        adBadge = Kit.AdBadge(Object, 60).CentredAt(130, 128);
        rewardCount = Kit.Number(adBadge, size: 32).At(-22, 24);
    }

    /// <summary>The HUD reports the impressions, and only for tiles that offer an ad.</summary>
    protected override void WhenActive()
    {
        this.Listen(EventTypesBooster.BOOSTER_UPDATE_BUTTONS, FetchAdIcon);
        this.Listen(EventTypesChallengeMode.CHALLENGE_LEVEL_OPENED, FetchAdIcon);
        FetchAdIcon();
    }

    protected override void EachFrame() => HandleInteractionOfButton();

    /// <summary>A busy board doesn't grey the tile, which would flicker with every clear.</summary>
    protected override void HandleInteractionOfButton()
    {
        var isReady = IsReady;
        var (isInteractable, isBright) = (isReady && IsBoardReady, isReady || !IsUnlocked);
        if (tile.Interactable != isInteractable || tile.StaysBright != isBright)
            (tile.Interactable, tile.StaysBright) = (isInteractable, isBright);
    }

    protected override void OnRewardedButtonClicked()
    {
        if (!IsUnlocked || !IsBoardReady)
            return;

        if (Booster.Stock > 0)
            HandleRewardClickWithFree();
        else if (IsSold)
            BuyBoosterMenu.Open(BoosterType);
        else
            HandleRewardClickWithRVAd();
    }

    /// <summary>The ad adds to the stock; it doesn't use the booster.</summary>
    protected override void OnRewardedCompleted()
    {
        Booster.GiveReward();
        base.OnRewardedCompleted();
    }

    protected override void OnRewardedClosed() { }
}
