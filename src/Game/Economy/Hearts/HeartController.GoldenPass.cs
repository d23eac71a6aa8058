using Quenmarsh.SeasonPass;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The season pass's paid track, which raises the cap and tops the hearts up.</summary>
partial class HeartController
{
    public const int GoldenPassCap = 8;
    const string GoldenPassProductId = "development-season-pass-benefit";

    /// <summary>Set while the raised cap applies, so that its end is noticed even if the game was closed at the time.</summary>
    const string GoldenPassCapKey = preferenceKeyPrefix + "GoldenPassCapApplied";

    /// <summary>The hearts that its end has taken. They come back with the pass if only a wrong clock has ended it.</summary>
    internal const string GoldenPassHeartsKey = preferenceKeyPrefix + "GoldenPassHearts";

    static bool IsGoldenPassActive => SeasonPassHeartMaxBenefit.IsGoldenPassHeartCapActive();

    int GoldenPassTopUp => isEndlessHeartActive ? 0 : Math.Max(0, GoldenPassCap - currentHeartAmount);

    /// <summary>Trims the count to the normal cap when the golden pass has ended, and undoes that if it goes on. Other hearts above the cap are kept.</summary>
    public void SyncHeartAmountWithSeasonPassGoldenPassCap() => RefreshHeartUiAfterSeasonPassRuleChange(ApplyGoldenPassCap());

    public void ApplyGoldenPassPurchaseHeartTopUp()
    {
        var (before, added) = (currentHeartAmount, GoldenPassTopUp);
        Preferences.SetFlag(GoldenPassCapKey, true);
        if (added > 0)
        {
            Log.Info($"ApplyGoldenPassPurchaseHeartTopUp: goldenPassTopUpTarget - before = {added}");
            Log.Info($"ApplyGoldenPassPurchaseHeartTopUp: before = {before}");
            Log.Info($"ApplyGoldenPassPurchaseHeartTopUp: goldenPassTopUpTarget = {GoldenPassCap}");
            Log.Info($"ApplyGoldenPassPurchaseHeartTopUp: added = {added}");
            ChangeCurrentHeartAmount(added);
        }

        RefreshHeartUiAfterSeasonPassRuleChange(added);
    }

    /// <summary>Tops up once per transaction.</summary>
    /// <returns>False if hearts can't be delivered now.</returns>
    public bool TryApplyDevelopmentGoldenPassHeartTopUp(string transactionId)
    {
        if (!CanRecordNativeHeartRewards || string.IsNullOrWhiteSpace(transactionId))
            return false;

        var purchase = new NativePurchaseRecord { ProductId = GoldenPassProductId, TransactionId = transactionId, UsesHeartDeliveryReceipts = true };
        var added = GoldenPassTopUp;
        if (!NativeHeartDeliverySave.Record(purchase, 0, currentHeartAmount + added))
            return true;

        Preferences.SetFlag(GoldenPassCapKey, true);
        if (added > 0)
            SetCurrentHeartAmount(currentHeartAmount + added, added);

        RefreshHeartUiAfterSeasonPassRuleChange(added);
        return true;
    }

    public void RefreshHeartUiAfterSeasonPassRuleChange(int deltaHearts)
    {
        RefreshHeartUI();
        if (!GlobalVariables.IsIAPRewardVisualPending)
            RaiseCountChanged(deltaHearts, HeartCountChangeType.Filled);
    }

    void ListenToSeasonPass()
    {
        if (SeasonPassEventManager.Instance is not null)
            this.Listen(SeasonPassEventTypes.StateChanged, SyncHeartAmountWithSeasonPassGoldenPassCap);
    }

    /// <returns>The change of the count.</returns>
    int ApplyGoldenPassCap()
    {
        if (!IsGoldenPassActive)
            return isEndlessHeartActive || !Preferences.GetFlag(GoldenPassCapKey) ? 0 : TrimToNormalCap();

        Preferences.SetFlag(GoldenPassCapKey, true);
        var returned = Math.Clamp(Preferences.GetInt(GoldenPassHeartsKey), 0, MissingHearts);
        Preferences.Delete(GoldenPassHeartsKey);
        if (returned > 0)
            ChangeCurrentHeartAmount(returned);

        return returned;
    }

    int TrimToNormalCap()
    {
        var change = Math.Min(0, maxHeartAmount - currentHeartAmount);
        Preferences.Delete(GoldenPassCapKey);
        Preferences.SetInt(GoldenPassHeartsKey, -change);
        if (change < 0)
            ChangeCurrentHeartAmount(change, clampMaxLimit: true);

        return change;
    }
}
