/*
 * Connects the combo rush's events with the screens that answer them. Install adds the component
 * to the scene and gives it its turn among the home page's offers. WhenActive subscribes to the
 * events, and OpenFromHomeBar either raises one of them or asks for that turn.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Opens the screens that the combo rush's events ask for.</summary>
public sealed class MergeComboUIController : Component
{
    HomeTurn buttonTurn = null!;

    public static MergeComboUIController? Instance => The<MergeComboUIController>();

    /// <summary>
    /// The turn is stored right after Add, and OpenFromHomeBar relies on it. The first function
    /// tells whether the offer applies, the second opens the rewards page as a popup.
    /// </summary>
    public static void Install(Scene scene) => scene.Add<MergeComboUIController>().buttonTurn = HomeTurn.Install(
        scene, "ComboRushButton", OfferPriorities.ComboRushButtonClickOfferPriority, forced: false,
        static () => MergeComboController.Instance!.IsRunning, static () => HomeTurn.Popup(MergeComboRewardsCanvas.Instance));

    /// <summary>A tap on the home bar. While the bar explains itself, the page opens within the offer's turn.</summary>
    public void OpenFromHomeBar(bool isTutorial)
    {
        // The order matters: a result that is due comes before the tutorial and before an ordinary
        // visit.
        if (MergeComboRewardController.Instance!.IsResultDue)
            EventTypesMergeCombo.MergeComboRaceCompleteCanvasOpen.Raise();
        else if (isTutorial)
            EventTypesMergeCombo.MergeComboRewardsPanelOpen.Raise();
        else if (MainPageEventPipelineManager.Instance?.AllowsTap() != false)
            buttonTurn.RequestForThisVisit();
    }

    protected override void WhenActive()
    {
        this.Listen(EventTypesMergeCombo.MergeComboRewardsPanelOpen, static () => MergeComboRewardsCanvas.Instance?.OnMergeComboRewardsPanelOpen());
        this.Listen(EventTypesMergeCombo.MergeComboInfoPanelOpened, static () => MergeComboOfferCanvas.ShowRules());
        // Both reward events lead to the same immediate claim.
        foreach (var type in (EventTypesMergeCombo[])[EventTypesMergeCombo.MergeComboRaceRewardGain, EventTypesMergeCombo.OnMergeComboRaceRewardGainImmediately])
            this.Listen(type, static () => MergeComboRaceRewardClaimCanvas.Instance?.OnMergeComboRaceRewardGainImmediately());

        // Opening goes through the reward controller, which is asked for the result, while closing
        // below acts on the canvas directly.
        this.Listen(EventTypesMergeCombo.MergeComboRaceCompleteCanvasOpen, static () => MergeComboRewardController.Instance!.RequestResult());
        this.Listen(EventTypesMergeCombo.MergeComboRaceCompleteCanvasClose, static () => TheCreated<MergeComboRaceCompleteCanvas>()?.ChangeActivation(false));
    }
}
