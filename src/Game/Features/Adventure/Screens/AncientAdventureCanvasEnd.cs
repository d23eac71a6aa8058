/*
 * Shows the stage kept in EndScreenStageIndex with the news that the day is over; the main button
 * and the close button share one handler.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.AncientAdventure;

/// <summary>Tells a player who was still on the way that the day is over.</summary>
public sealed class AncientAdventureCanvasEnd : AncientAdventureStagesPage
{
    public static AncientAdventureCanvasEnd? Instance => The<AncientAdventureCanvasEnd>();

    protected override int StageIndex => AncientAdventureSaveManager.Instance!.CurrentData.EndScreenStageIndex;

    public override void OnClickCloseButton()
    {
        // Closes before raising the event, so that its listeners run after the page was told to
        // close.
        ChangeActivation(false);
        AncientAdventureEventTypes.OnEndCanvasCloseClicked.Raise();
    }

    protected override void BuildLook()
    {
        base.BuildLook();
        Sentence.Text = Texts.Get("AncientAdventure_DayOver");
        MainButton.Text = Texts.Get("System_Continue");
        MainButton.Clicked = OnClickCloseButton;
    }
}
