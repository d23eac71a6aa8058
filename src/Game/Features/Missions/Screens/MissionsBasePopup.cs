using Quenmarsh.Tooltip;
using Quenmarsh.Vellacor.Endless;

namespace MissionCenter.Controllers;

/// <summary>The page of a mission event: a board with the chests above the stages, each with its missions.</summary>
public abstract partial class MissionsBasePopup : QueuedPanel, IBackPressed
{
    const float ChestOpeningSeconds = 0.6f;

    /// <summary>Keys or points on their way.</summary>
    int flights;

    public static bool IsAnyOpen => HomeTurn.IsOpen<MissionCenterPopup>() || HomeTurn.IsOpen<MissionPursuitPopup>();

    public override bool IsFullScreen => true;

    public abstract MissionVariant Variant { get; }

    /// <summary>The player can only watch.</summary>
    public bool IsBlocked
    {
        get => blocker.ActiveSelf;
        set => blocker.SetActive(value);
    }

    /// <summary>A chest shows what it held. The page can't be closed meanwhile.</summary>
    public bool IsChestOpenPresentationBusy { get; private set; }

    public bool IsBusy => IsChestOpenPresentationBusy || flights > 0;

    protected static MissionHandler Missions => MissionHandler.Instance!;

    static MissionsManager Manager => MissionsManager.Instance!;

    /// <summary>False once the event was rebuilt, or has ended below the open page.</summary>
    bool ShowsCurrentEvent => cards.Count > 0 && cards.Count == Missions.Cards.Count && cards[0].Card == Missions.Cards[0];

    public static MissionsBasePopup Of(MissionVariant variant) =>
        variant == MissionVariant.Pursuit ? MissionPursuitPopup.Instance! : MissionCenterPopup.Instance!;

    public void OpenStage(int stage) => stages.OpenItem(stage);

    public void Refresh()
    {
        if (!ShowsCurrentEvent)
            return;

        cards.ForEach(static card => card.Refresh());
        chests.ForEach(static chest => chest.Refresh());
        stages.Tabs.Done = Enumerable.Range(0, Missions.TotalStage).Where(Missions.IsStageClaimed).ToHashSet();
        foreach (var (stage, badge) in badges.Index())
        {
            var claimable = Missions.GetAllClaimableCards(stage).Count;
            badge.Activation(claimable > 0);
            badge.Object.GetInChildren<CountBadge>()!.Count = claimable;
        }

        RefreshBoard();
        if (Manager.IsTimeOver)
            Sentence = Texts.Get("Mission_TimeOver");
    }

    /// <summary>Claims a mission and flies its key or points up to the board. Chests and stages follow once they have landed.</summary>
    public void Claim(MissionCard card)
    {
        var view = cards.Find(view => view.Card == card);
        if (view is null || !card.TryClaim())
            return;

        AudioEnum.RewardClaim.Raise();
        Refresh();
        Particles.PlayOnce(view.Object, Effects.Sparkles);
        flights++;
        Fly(view.Token.MiddleOnScreen(), card.Stage).OnComplete(() =>
        {
            flights--;
            card.FinishClaim();
        });
    }

    /// <summary>Pays a chest and shows what it held. Returns false if that isn't possible now.</summary>
    public bool TryOpenChest(StageChest chest)
    {
        if (IsChestOpenPresentationBusy)
            return false;

        if (Manager.TryClaimChest(chest) is not { } claim)
        {
            // A chest that was paid before a wrong clock is only closed.
            Refresh();
            return chest.ClaimStatus == StageChestClaimStatus.Claimed;
        }

        TooltipEventTypes.ALL_TOOLTIP_CLOSED.Raise();
        StartSequence(ShowChest(chests[chest.Id], claim));
        return true;
    }

    public override void OnClickCloseButton()
    {
        if (!IsChestOpenPresentationBusy && !IsBlocked)
            base.OnClickCloseButton();
    }

    public bool BackPressed()
    {
        if (tutorial.Object.IsActive)
            tutorial.Skip();
        else
            OnClickCloseButton();

        return true;
    }

    protected override void WhenActive()
    {
        if (!ShowsCurrentEvent)
        {
            BuildStages();
            BuildChests();
        }

        Missions.Changed += Refresh;
        Missions.StageOpened += OnStageOpened;
        IsBlocked = false;
        hint.Hide();
        Refresh();
        OpenStage(Missions.FirstClaimableStage);
        base.WhenActive();
        if (!MissionTutorial.IsCompleted && !Manager.IsTimeOver)
            tutorial.Begin([(cards[0], RuleKey(1)), (board, RuleKey(2)), (stages.Tabs, RuleKey(3))]);
    }

    protected override void WhenInactive()
    {
        if (MissionHandler.Instance is { } missions)
        {
            missions.Changed -= Refresh;
            missions.StageOpened -= OnStageOpened;
        }

        base.WhenInactive();
    }

    protected override void BeforeNextPanel() => MissionsManager.Instance?.OnPageClosed();

    /// <summary>Flies what a mission is worth to the board.</summary>
    protected abstract Tween Fly(Vector2 from, int stage);

    /// <summary>Flies one key or magnifier, which sounds as it leaves and as it arrives.</summary>
    protected static Tween FlyOne(Icon icon, Vector2 from, IPlaced to, float length)
    {
        AudioEnum.CollectionRewardGained.Raise();
        return Kit.Send(icon, from, to, icons: 1, length).OnComplete(static () => AudioEnum.CollectionRewardReached.Raise());
    }

    /// <summary>Shows the chests, and what opens them.</summary>
    protected abstract void RefreshBoard();

    string RuleKey(int rule) => $"Mission_{Variant}_Rule{rule}";

    void OnStageOpened(int stage)
    {
        AudioEnum.ContentUnlock.Raise();
        OpenStage(stage);
    }

    IEnumerator<Wait> ShowChest(MissionChestView chest, MissionChestClaim claim)
    {
        IsChestOpenPresentationBusy = true;
        try
        {
            AudioEnum.MissionCenterChestOpen.Raise();
            chest.Open();
            yield return ChestOpeningSeconds;

            List<ItemReward> rewards = [.. claim.Rewards.Select(static reward => reward.ToReward()).Where(static reward => reward is { Amount: > 0, IsVisible: true })];
            if (Manager.GivesRewardsFromPopup)
            {
                var isShown = false;
                GiftBox.Common.GiveRewardPopup.ShowGranted(rewards, () => isShown = true, chestTier: chest.Chest.Tier);
                yield return Wait.Until(() => isShown);
            }
            else
            {
                yield return StartSequence(chestRewards.Show(chest, rewards));
            }
        }
        finally
        {
            MissionsManager.Instance?.FinishChest(claim, () =>
            {
                IsChestOpenPresentationBusy = false;
                Refresh();
            });
        }
    }
}
