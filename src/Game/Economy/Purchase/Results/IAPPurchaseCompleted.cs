using Scripts.Popups;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Thanks the player for a purchase on the home page, then hands its rewards to the shared reward popup.</summary>
public sealed class IAPPurchaseCompleted : CanvasPanelBase
{
    public const string ActionID = "IAPPurchaseCompleted";

    readonly List<RewardChestWithAnimation.RewardChestRewardStruct> rewards = [];
    CongratulationAnimator title = null!;

    public static IAPPurchaseCompleted? Instance => The<IAPPurchaseCompleted>();

    /// <summary>Rewards of a purchase that is still waiting are kept and shown together with these.</summary>
    public void OnPurchaseSucceed(IEnumerable<RewardChestWithAnimation.RewardChestRewardStruct> purchased)
    {
        rewards.AddRange(purchased);
        if (MainPageEventPipelineManager.Instance is { } pipeline && !pipeline.HasAsyncAction(ActionID))
            pipeline.AddAsyncActionToQueue(new MainPageEventPipelineAction(Play, OfferPriorities.ComboRushButtonClickOfferPriority, ActionID, forced: true));
    }

    public void Reset() => Object.SetActive(false);

    /// <summary>Does nothing while the panel or the reward popup that follows it is open.</summary>
    public void Play()
    {
        if (Object.ActiveSelf || rewards.Count == 0)
            return;

        ChangeActivation(true);
        title.PlayAnim();
    }

    public void OnContinueClicked()
    {
        Reset();
        GiveRewardPopUpRegistry.SetRewardPopUp(rewards, OnRewardsShown, showChest: false, shouldRemovePipelineAction: false);
        rewards.Clear();
        PopupActionController.ShowGiveRewardPopup();
    }

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("Reward_PurchaseCompletedTitle"), Palette.Green, closes: false);
        popup.Celebrate();
        Kit.Picture(popup.Prize, new ChestArt(340, ChestTier.Royal, Open: true));
        title = Object.AddChild("Congratulations").At(0, 170, Screen.Width, 140).Add<CongratulationAnimator>();
        Kit.Sentence(popup.Content, Texts.Get("Reward_PurchaseCompletedText"));
        Kit.Button(popup.Content, Texts.Get("System_Continue")).Clicked = OnContinueClicked;
    }

    void OnRewardsShown()
    {
        MainPageEventPipelineManager.Instance?.RemoveAsyncActionFromQueueIfQueued(ActionID);
        if (rewards.Count > 0)
            OnPurchaseSucceed([]);
    }
}
