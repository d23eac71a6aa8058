/*
 * Makes the progress bar, then sets it to 0%.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class CheckPointBarUIController
{
    ProgressBar bar;

    protected override void BuildLook()
    {
        bar = Kit.BackdropBar(Object, 400, height: 30);
        Show(0);
    }
}
