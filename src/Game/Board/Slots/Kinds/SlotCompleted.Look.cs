/*
 * Builds the closed lid and keeps the decorator that PlayOpenSequence later calls.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class SlotCompleted
{
    SlotCompletedDecorator decorator;

    protected override void BuildLook()
    {
        Object.AddChild("Lid").Add<ClosedLid>();
        decorator = Object.Add<SlotCompletedDecorator>();
    }
}
