using Quenmarsh.Vellacor.Endless;
using MainSave = Quenmarsh.Vellacor.Endless.SaveLoadController;

namespace Quenmarsh.Calendar;

/// <summary>The four milestones of a gift cycle: what they pay, preparing their claims, and presenting them once they are paid.</summary>
public sealed partial class GiftBoxController : Component
{
    /// <summary>As a milestone, stands for the current count of completed levels.</summary>
    public const int CurrentCount = -1;

    const string PurchaseName = "calendar_level_giftbox";
    const float CheckSeconds = 1;
    const float PresentationDelaySeconds = 1;

    public int GiveReward1Level = 7;
    public int GiveReward2Level = 14;
    public int GiveReward3Level = 21;

    /// <summary>Also the length of a gift cycle.</summary>
    public int GiveReward4Level = 30;

    double nextRecoveryCheck;
    double presentationNotBefore;

    public static GiftBoxController? Instance => The<GiftBoxController>();

    public int[] Milestones => [GiveReward1Level, GiveReward2Level, GiveReward3Level, GiveReward4Level];

    public CalendarRewardsSO CalendarRewardsSO => field ??= BuiltInSetups.Read<CalendarRewardsSO>("calendar/rewards");

    static int Count => SaveLoadController.Instance!.GetLevelCompleteCountForGift();

    /// <summary>False for a player who has never played a calendar level.</summary>
    static bool HasProgress =>
        Count > 0 || SaveLoadController.Instance!.HasGiftCyclePreferences || GlobalVariables.GameData.CalendarClaims is { Count: > 0 };

    public static void Install(Scene scene)
    {
        var gifts = scene.Add<GiftBoxController>();
        gifts.packQueue = LiveOpsCollectionPackQueue.Install(scene, PackSource);
        gifts.homeTurn = HomeTurn.Install(
            scene, MilestonePipelineActionId, OfferPriorities.CalendarOfferPriority, forced: true, () => gifts.IsGiftPending, gifts.ShowInHomeTurn);
    }

    /// <summary>Sends one economy event per reward.</summary>
    public static void ReportRewards(IEnumerable<GiftData> rewards)
    {
        foreach (var gift in rewards)
            EventManager.Instance?.SendEconomyEvent(PurchaseName, ItemReward.ToEconomyRecord(gift.ToReward()));
    }

    /// <summary>The gifts of the highest milestone that a count has reached, without packs while those are hidden. 0 is a finished cycle.</summary>
    public List<GiftData> GetGifts(int order)
    {
        var count = order == CurrentCount ? Count : order;
        var gifts = count == 0 || count >= GiveReward4Level ? CalendarRewardsSO.Reward4LevelList
            : count >= GiveReward3Level ? CalendarRewardsSO.Reward3LevelList
            : count >= GiveReward2Level ? CalendarRewardsSO.Reward2LevelList
            : count >= GiveReward1Level ? CalendarRewardsSO.Reward1LevelList
            : [];
        return gifts.FindAll(static gift => gift.ToReward().IsVisible);
    }

    /// <summary>Prepares every reached milestone that has no claim in this cycle, so that one refused earlier isn't lost.</summary>
    public void PrepareReachedMilestones()
    {
        // Recovery comes first, as it can end the cycle and reset the count.
        if (!CalendarClaimPersistence.RecoverPending())
            return;

        foreach (var milestone in Milestones)
        {
            if (milestone <= Count && CalendarClaimPersistence.Find(milestone) is null && !PrepareMilestone(milestone))
                return;
        }
    }

    /// <summary>A hidden screen updates itself when it opens, so that the player sees the bar move.</summary>
    public void UpdateGiftUis()
    {
        if (TheCreated<CalendarUI>() is { Object.IsActive: true } screen)
            screen.UpdateGifts();
    }

    /// <summary>For developers: reaches the first milestone, which pays once per cycle.</summary>
    public void TestMilestone7Reward()
    {
        if (!CalendarClaimPersistence.TryPrepareLegacyCycle())
            return;

        Preferences.SetInt(SaveLoadController.CompleteCountKey, GiveReward1Level);
        PrepareReachedMilestones();
        OnLevelComplete();
    }

    protected override void WhenActive() => this.Listen(EventTypesCalendar.ON_LEVEL_COMPLETE, OnLevelComplete);

    protected override void EachFrame()
    {
        if (Time.Unscaled < nextRecoveryCheck || Time.Now < presentationNotBefore)
            return;

        nextRecoveryCheck = Time.Unscaled + CheckSeconds;
        if (presentedClaim is not null || !MainSave.IsGameDataReady || !HasProgress || !CalendarClaimPersistence.TryPrepareLegacyCycle())
            return;

        PrepareReachedMilestones();
        CompleteDeliveredPresentations();
        PresentPendingMilestone();
    }

    bool PrepareMilestone(int milestone)
    {
        if (!CalendarClaimPersistence.TryPrepare(milestone, GetGifts(milestone), out _))
            return false;

        presentationNotBefore = Time.Now + PresentationDelaySeconds;
        return true;
    }

    void OnLevelComplete() => Tweens.Later(this, PresentationDelaySeconds, () =>
    {
        if (PendingPresentation is { } claim)
        {
            PresentPendingMilestone();
            new CustomEventsParameters(CustomEventsParameters.EventTypes.GIFT) { GiftLevel = claim.Milestone }.Raise();
        }

        UpdateGiftUis();
    });
}
