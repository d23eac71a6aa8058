/*
 * Stacks a row with give up and play on above the ad button; ShowButtons later toggles giving up
 * and the ad without null checks, so this must have run before the component becomes active.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class NoMoreMovesChoice
{
    const float Spacing = 24;

    CandyButton giveUpButton;
    CandyButton reviveButton;

    protected override void BuildLook()
    {
        Kit.Stack(Object, Spacing);
        var row = Kit.Row(Object, Spacing);
        giveUpButton = Kit.Button(row, Texts.Get("Restart_GiveUp"), Palette.Red, 300, 142, 54);
        giveUpButton.Clicked = () => NoMoreMovesPanel.Instance?.OnClickNextButton();
        row.AddChild("Play on").Add<NoMoreMovesPlayOnButton>();

        reviveButton = Kit.AdButton(Object, Texts.Get("Restart_PlayOn"), width: 812, height: 142);
        reviveButton.Object.Add<NoMoreMovesReviveButton>();
    }
}
