/*
 * Offers the current stage, either as a fresh start or as another try after a lost level. The
 * buttons only raise an event and close the page; what follows is left to the listeners.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.AncientAdventure;

/// <summary>Asks the player to join the day's adventure, or to try a stage again after a lost level.</summary>
public sealed class AncientAdventureCanvasOffer : AncientAdventureStagesPage
{
    public static AncientAdventureCanvasOffer? Instance => The<AncientAdventureCanvasOffer>();

    protected override int StageIndex => Data.CurrentStageIndex;

    static AncientAdventureSaveData Data => AncientAdventureSaveManager.Instance!.CurrentData;

    public void OnClickStartButton()
    {
        // Raised before closing, so listeners act before the page is told to close.
        AncientAdventureEventTypes.OnOfferAccepted.Raise();
        ChangeActivation(false);
    }

    public override void OnClickCloseButton()
    {
        AncientAdventureEventTypes.OnOfferDismissed.Raise();
        ChangeActivation(false);
    }

    protected override void BuildLook()
    {
        base.BuildLook();
        MainButton.Clicked = OnClickStartButton;
    }

    protected override void WhenActive()
    {
        // Set at each showing, since the stage and the pending fail offer may have changed. An
        // index outside the targets gives the default instead of an exception.
        Sentence.Text = Texts.Get("AncientAdventure_BeatLevelFormat", AncientAdventureSetup.Current.StageLevelTargets.ElementAtOrDefault(StageIndex));
        MainButton.Text = Texts.Get(Data.HasPendingFailOffer ? "Restart_TryAgain" : "AncientAdventure_Start");
        base.WhenActive();
    }
}
