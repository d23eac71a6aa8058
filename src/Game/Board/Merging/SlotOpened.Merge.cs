/*
 * Gives an open slot its merge, with the combo flag passed in.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class SlotOpened
{
    public void Merge(bool isCombo) => throw new NotImplementedException();
}
