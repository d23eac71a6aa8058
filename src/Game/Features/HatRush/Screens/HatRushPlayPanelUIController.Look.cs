/*
 * Adds the running race's parts to the shared page: a countdown to its end, info and close
 * buttons, the multiplier track and the standings. OnOpened fills the last two.
 */
namespace Quenmarsh.Vellacor.Endless.HatRush;

partial class HatRushPlayPanelUIController
{
    HatRushMultiplierCommon track;
    HatRushPlayPanelOrderUI standings;
    Label nextWin;

    protected override void BuildLook()
    {
        base.BuildLook();
        Countdown.On(TimeChip, HatRushTimeController.RemainingTimeToFinish, "HatRush_Finished");
        Kit.IconButton(Object, Glyph.Info, Palette.Blue, side: 88).At(24, 36).Clicked = OnClickInfoButton;
        AddCloseButton();
        track = AddTrack<HatRushMultiplierCommon>(out nextWin);
        standings = HatRushPlayPanelOrderUI.Add(Body, SheetTop, bottom: Screen.Height);
    }
}
