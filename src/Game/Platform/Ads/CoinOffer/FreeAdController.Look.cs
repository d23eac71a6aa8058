/*
 * Builds the offer's ad button, which also carries the FreeAdIcon, and a timer bar that starts
 * full; Bind later writes the button's text and EachFrame shrinks the bar.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class FreeAdController
{
    CandyButton button;
    ProgressBar timerBar;

    public FreeAdIcon Icon { get; private set; }

    protected override void BuildLook()
    {
        button = Kit.AdButton(Object, "", width: 164, height: 84);
        button.Object.Transform.LocalPosition = new Vector3(0, -72, 0);
        Icon = button.Object.Add<FreeAdIcon>();

        timerBar = Kit.Bar(Object, 132, Palette.Orange, height: 24);
        timerBar.Object.Transform.LocalPosition = new Vector3(0, 104, 0);
        timerBar.Share = 1;
    }
}
