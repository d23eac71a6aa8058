/*
 * Sets the order of the panel's steps, among which WhenCreated looks up AreYouSure to place the
 * warnings.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class NoMoreMovesPanel
{
    protected override void BuildLook()
    {
        AddPopup(Texts.Get("NoMoreMoves_Title"), closes: false);
        AddSection<NMMSubSectionUIController>();
        AddSection<AreYouSureSubSectionUIController>();
        var failed = AddSection<FailedSubSectionUIController>();
        AddSection<RestartBuyHeartSectionUI>();
        // The same section stands in the list again, now after the heart purchase.
        Sections.Add(failed);
    }
}
