namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>The page with the nine boxes, of which the player opens one.</summary>
public sealed partial class LoginRewardWindow : QueuedPanel, IBackPressed
{
    /// <summary>From the tap to the moment when the prize comes forward.</summary>
    const float PrizeDelaySeconds = 4.36f;

    const float PrizeMoveSeconds = 0.35f;
    const float PrizeShownSeconds = 1.6f;

    /// <summary>On the way to a level the prize flies on sooner, as other rewards do.</summary>
    const float PrizeShownOnWaySeconds = 0.7f;

    const float OthersDarkenDelaySeconds = 0.2f;
    const float OthersOpenDelaySeconds = 0.35f;
    const float TitleDelaySeconds = 0.6f;
    const float ShadeDelaySeconds = 0.2f;
    const float ShadeSeconds = 0.35f;
    const float HopSeconds = 1.5f;

    LoginRewardItem? picked;
    int hoppingBox;

    public static LoginRewardWindow? Instance => The<LoginRewardWindow>();

    public override bool IsFullScreen => true;

    /// <summary>Shows in each closed box what it holds, for developers.</summary>
    public bool AreCheatRewardImagesVisible
    {
        get;
        set
        {
            field = value;
            boxes.ForEach(box => box.SetCheatRewardImageActive(value));
        }
    }

    static LoginRewardManager Manager => LoginRewardManager.Instance!;

    public override void ShowOffer()
    {
        base.ShowOffer();
        Manager.HandleOfferShown();
    }

    /// <summary>Refused from the pick on: the reward is paid and about to be shown.</summary>
    public override void OnClickCloseButton()
    {
        if (picked is null)
            Manager.HandleOfferRejected();
    }

    public bool BackPressed()
    {
        OnClickCloseButton();
        return true;
    }

    protected override void WhenActive()
    {
        picked = null;
        CloseBoxes();
        ResetLook();
        Tweens.Every(this, HopSeconds, HopNext).UntilHidden();
        base.WhenActive();
    }

    /// <summary>A page that is closed from outside after the pick has been paid all the same.</summary>
    protected override void WhenInactive()
    {
        Tweens.KillOf(this);
        base.WhenInactive();
    }

    /// <summary>Puts the rewards of the offer back into their boxes.</summary>
    void CloseBoxes()
    {
        foreach (var (index, box) in boxes.Index())
            box.Initialize(Manager.PreparedRewards.ElementAtOrDefault(index));
    }

    void HopNext()
    {
        if (picked is not null)
            return;

        hoppingBox = (hoppingBox + BoxesToNextHop) % boxes.Count;
        boxes[hoppingBox].Hop();
        PointAt(boxes[hoppingBox]);
    }

    void OnRewardItemClicked(LoginRewardItem item)
    {
        if (picked is not null || item.RewardEntry is not { } selected)
            return;

        picked = item;
        var claim = Manager.ResolveRewardClaimEntry(selected);
        if (claim != selected)
        {
            boxes.Find(box => box.RewardEntry == claim)?.Initialize(selected);
            item.Initialize(claim);
        }

        ReplaceMissedRewards(boxes.IndexOf(item));
        Manager.HandleRewardBoxSelected(boxes.IndexOf(item) + 1, [.. boxes.Select(static box => box.RewardEntry).OfType<LoginRewardEntry>()]);
        if (!Manager.TryRegisterPendingReward(claim))
        {
            picked = null;

            // If the disk refused only what follows the payment, recovery has finished the first pick by now.
            if (Manager.HasClaimedToday)
            {
                ChangeActivation(false);
                return;
            }

            CloseBoxes();
            item.Refuse();
            return;
        }

        StartSequence(Reveal(item, claim));
    }

    void ReplaceMissedRewards(int pickedIndex)
    {
        var rewards = boxes.Select(static box => box.RewardEntry).OfType<LoginRewardEntry>().ToList();
        var settings = Manager.Settings;
        if (rewards.Count != boxes.Count || LoginRewardSelector.ReplaceMissedRewardsWithLossOnly(
                rewards, pickedIndex, Manager.LossOnlyRewards, settings.MinLossOnlyRewardAmount, settings.MaxLossOnlyRewardAmount) == 0)
            return;

        foreach (var (box, reward) in boxes.Zip(rewards))
        {
            if (box.RewardEntry != reward)
                box.Initialize(reward);
        }
    }

    /// <summary>The reward is paid by now; this only shows it.</summary>
    IEnumerator<Wait> Reveal(LoginRewardItem item, LoginRewardEntry claim)
    {
        HidePointer();
        closeButton.Object.SetActive(false);
        item.OpenSelectedChest();
        var others = boxes.FindAll(box => box != item);
        Tweens.Later(this, OthersDarkenDelaySeconds, () => others.ForEach(static box => box.SetDarkened(true))).Unscaled();
        if (Manager.Settings.ShowMissedRewards)
            Tweens.Later(this, OthersOpenDelaySeconds, () => others.ForEach(static box => box.OpenAutoRevealedChest())).Unscaled();

        Tweens.Later(this, TitleDelaySeconds, () => ShowCatch(claim)).Unscaled();
        yield return Wait.Unscaled(PrizeDelaySeconds);

        item.HideReward();
        BringForward(item, claim);
        yield return Wait.Unscaled(PrizeMoveSeconds + (HomeTurn.IsOnWayToLevel ? PrizeShownOnWaySeconds : PrizeShownSeconds));

        Manager.HandleRewardClaimRequested(claim);
    }
}
