using System.Globalization;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;

namespace GiftBox.Common;

/// <summary>
/// The shared reward popup: shows the requests of <see cref="GiveRewardPopUpRegistry"/> one after another, and flies the rewards to
/// their counters. It adds the gold if the request says so; the requester grants everything else.
/// </summary>
public sealed partial class GiveRewardPopup : CanvasPanelBase, IBackPressed
{
    public const string RecoveryKey = "GiveRewardPopupRewards";

    const float PromptDelaySeconds = 0.42f;
    const float ChestDropSeconds = 0.35f;

    /// <summary>On the way from one level to the next, the rewards fly on by themselves when they have stood for this long.</summary>
    const float ReadSeconds = 0.7f;

    const float ReadSecondsPerReward = 0.1f;

    /// <summary>On the way to a level, the next page comes this long after the claim, while the rewards still fly.</summary>
    const float LongestWaitSeconds = 0.6f;

    /// <summary>The entries that each request has in the recovery list.</summary>
    readonly Dictionary<GiveRewardPopupRewardsSO, List<ItemReward>> saved = [];

    GiveRewardPopupRewardsSO? request;
    MainPageEventPipelineAction? pipelineAction;
    Tween? promptDelay;
    bool isClaimable;
    Tween? landing;

    public static GiveRewardPopup? Instance => The<GiveRewardPopup>();

    /// <summary>True from the draw until the last flight has landed.</summary>
    public static bool IsShowing => TheCreated<GiveRewardPopup>() is { request: not null };

    /// <summary>True while the rewards fly to their counters, over a page that can be used.</summary>
    public static bool IsFlying => TheCreated<GiveRewardPopup>() is { request: not null, Object.ActiveSelf: false };

    /// <summary>True on the way to a level and after a claim: the rewards fly on by themselves, and the popup asks for no tap.</summary>
    public static bool GoesOnByItself => TheCreated<GiveRewardPopup>()?.request is { } shown && (shown.IsClaimed || IsOnWayToLevel);

    /// <summary>The rewards of <see cref="FlyGranted"/> until they have landed; null while the popup shows others.</summary>
    public static IReadOnlyList<ItemReward>? FlownFromPage =>
        TheCreated<GiveRewardPopup>()?.request is { IsClaimed: true, ShowChest: false } flown ? [.. flown.Rewards] : null;

    /// <summary>Set by the challenge calendar before showing: only gold flies. Reset after the claim.</summary>
    public bool IsCalendarMilestone { get; set; }

    /// <summary>The claim adds no gold, whatever the request says. Reset after the claim.</summary>
    public bool SkipMoneyGrantOnClear { get; set; }

    static bool IsOnWayToLevel => MainPageEventPipelineManager.Instance is { IsOnWayToLevel: true };

    static RecoveryList Recovery => The<GiftBoxManager>()!.PopupRecovery;

    /// <summary>Shows rewards that a claim has already paid. The popup pays and stores nothing, and leaves the home pipeline alone.</summary>
    /// <param name="onCompleted">Called when the flights have landed.</param>
    /// <param name="isClaimed">The player has tapped CLAIM for the closed chest, so the popup asks for no second tap.</param>
    public static void ShowGranted(
        IEnumerable<ItemReward> rewards, Action? onCompleted = null, bool showChest = true, Phrase title = default, ChestTier? chestTier = null,
        bool isClaimed = false) => Draw(new GiveRewardPopupRewardsSO
        {
            Rewards = [.. rewards.Where(static reward => reward.IsVisible)],
            OnCompleted = onCompleted,
            ShowChest = showChest,
            ChestTier = chestTier ?? ChestTier.Gold,
            Title = title,
            IsClaimed = isClaimed,
            ChangeMoneyAmount = false,
            CallClaimAfterAnimations = true,
            DisableRewardPersistence = true,
            ShouldRemovePipelineAction = false,
        });

    /// <summary>For a page that has shown the rewards beside its CLAIM button: they fly to their counters, and no other page shows them again.</summary>
    /// <param name="onCompleted">Called when the flights have landed.</param>
    public static void FlyGranted(IEnumerable<ItemReward> rewards, Action? onCompleted = null) => Draw(new GiveRewardPopupRewardsSO
    {
        Rewards = [.. rewards.Where(static reward => reward.IsVisible)],
        OnCompleted = onCompleted,
        ShowChest = false,
        ShowCongratulation = false,
        IsClaimed = true,
        ChangeMoneyAmount = false,
        CallClaimAfterAnimations = true,
        DisableRewardPersistence = true,
        ShouldRemovePipelineAction = false,
    });

    public static string GetFormattedAmountByGiftType(GiftInfos gift) => gift.GiftType switch
    {
        GiftBoxManager.GiftTypes.gold => Kit.Amount(gift.GiftAmount),
        GiftBoxManager.GiftTypes.heart_with_second => SecondToHour(gift.GiftAmount),
        _ => gift.GiftAmount.ToString(CultureInfo.InvariantCulture),
    };

    public static Phrase SecondToHour(int seconds) => seconds < 3600
        ? TimeDisplayHelper.Duration(seconds / 60, 'M')
        : TimeDisplayHelper.GetFormattedTime(TimeSpan.FromMinutes(seconds / 60));

    /// <summary>Shows the next request. While one is showing, the next follows when it is done.</summary>
    public void DrawRewards()
    {
        if (request is not null || GiveRewardPopUpRegistry.TakeNext() is not { } next)
            return;

        request = next;
        pipelineAction = next.ShouldRemovePipelineAction ? MainPageEventPipelineManager.Instance?.CurrentAsyncAction : null;
        if (next.ClaimSavedRewardsOnDraw)
            ClaimSavedRewards();

        SaveRewards(next);
        ChangeActivation(true);
        congratulation.Title.Text = next.Title.IsEmpty ? Texts.Get("LiveOps_Congratulations") : next.Title;
        isClaimable = false;
        ShowPrompts(false);
        promptDelay = Tweens.Later(this, PromptDelaySeconds, () =>
        {
            isClaimable = true;
            if (!GoesOnByItself)
            {
                ShowPrompts(true);
                return;
            }

            var shortStay = rewardChest.GetRevealSeconds(next.ShowChest) + ReadSeconds + ReadSecondsPerReward * rewardChest.Rewards.Count;
            promptDelay = Tweens.Later(this, shortStay - PromptDelaySeconds, ClearRewards).Unscaled();
        }).Unscaled();
        rewardChest.SetRewards(next.Rewards);

        // A pack opens next, on a page of its own.
        if (GoesOnByItself && next.Rewards.TrueForAll(static reward => ((ItemReward)reward).IsPack))
            ClearRewards();
        else if (next.ShowChest)
            DropChest(next.ChestTier);
        else if (next.ShowCongratulation)
            ShowInPlace(next.AnimateInPlaceRewardScale);
        else
            ClearRewards();
    }

    /// <summary>The claim: pays the gold, starts the flights and closes.</summary>
    public void ClearRewards()
    {
        if (request is not { } claimed || !Object.ActiveSelf)
            return;

        promptDelay?.Kill();
        rewardChest.HideChest();
        ChangeActivation(false);
        List<ItemReward> rewards = [.. claimed.Rewards];
        var (goldDelay, completionDelay) = StartFlights(claimed, rewards.FindAll(static reward => !reward.IsPack));
        var wait = IsOnWayToLevel ? Math.Min(completionDelay, LongestWaitSeconds) : completionDelay;
        landing = Tweens.Later(this, wait, () => Complete(claimed)).Unscaled();

        var gold = claimed.ChangeMoneyAmount && !SkipMoneyGrantOnClear ? GoldOf(rewards) : 0;
        (IsCalendarMilestone, SkipMoneyGrantOnClear) = (false, false);
        var completesNow = !claimed.CallClaimAfterAnimations;
        Settle(claimed, reward => completesNow || (gold > 0 && reward.Item == ItemName.money), () =>
        {
            if (gold > 0)
                MoneyManager.Instance?.ChangeMoneyAmount(gold, goldDelay);

            if (completesNow)
                claimed.OnCompleted?.Invoke();
        });
    }

    /// <summary>Completes the claim for a player who goes on. The flights are only shown, and end by themselves.</summary>
    public static void CompleteNow()
    {
        if (IsFlying)
            TheCreated<GiveRewardPopup>()!.landing?.Kill(complete: true);
    }

    /// <summary>For a requester that must store the recovery list before it commits its own claim. False if that failed.</summary>
    public bool SaveConfiguredRewardsForRecovery() => GiveRewardPopUpRegistry.GiveRewardPopUp is not { } next || SaveRewards(next);

    /// <summary>Grants what an interrupted popup left behind.</summary>
    public void ClaimSavedRewards() => Recovery.ClaimLeftOver();

    public bool DeleteSavedRewards() => Recovery.DeleteLeftOver();

    public bool BackPressed()
    {
        OnTapped();
        return true;
    }

    static void Draw(GiveRewardPopupRewardsSO granted)
    {
        GiveRewardPopUpRegistry.SetRewardPopUp(granted);
        Instance?.DrawRewards();
    }

    static int GoldOf(List<ItemReward> rewards) => rewards.Where(static reward => reward.Item == ItemName.money).Sum(static reward => reward.Amount);

    bool SaveRewards(GiveRewardPopupRewardsSO toSave)
    {
        if (toSave.DisableRewardPersistence || saved.ContainsKey(toSave))
            return true;

        List<ItemReward> entries = [.. toSave.Rewards];
        entries.RemoveAll(reward => (toSave.SkipTimedHeartInRecoverySave && reward.Item == ItemName.heart_with_second)
            || (toSave.SkipCollectionPacksInRecoverySave && reward.IsPack));
        return Recovery.Add(saved[toSave] = entries);
    }

    /// <summary>Pays, and takes the matching entries of the request off the recovery list.</summary>
    void Settle(GiveRewardPopupRewardsSO claimed, Predicate<ItemReward> isPaid, Action pay)
    {
        var entries = saved.GetValueOrDefault(claimed) ?? [];
        var paid = entries.FindAll(isPaid);
        entries.RemoveAll(isPaid);
        Recovery.Settle(paid, pay);
    }

    void Complete(GiveRewardPopupRewardsSO claimed)
    {
        try
        {
            MainPageEventPipelineManager.Instance?.RemoveOwnedAsyncAction(pipelineAction);
            if (claimed.CallClaimAfterAnimations)
                Settle(claimed, static _ => true, () => claimed.OnCompleted?.Invoke());
        }
        finally
        {
            saved.Remove(claimed);
            (request, pipelineAction) = (null, null);
            DrawRewards();
        }
    }

    void OnTapped()
    {
        if (isClaimable)
            ClearRewards();
    }
}
