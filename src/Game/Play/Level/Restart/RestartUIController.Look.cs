/*
 * Titles the dialog and puts its sections in order.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class RestartUIController
{
    protected override void BuildLook()
    {
        AddPopup(Texts.Get("Restart_AreYouSure")).Title.Case = LetterCase.Upper;
        AddSection<RestartAreYouSureSectionUI>();
        var choice = AddSection<RestartFailedSectionUI>();
        AddSection<RestartBuyHeartSectionUI>();
        // Lists the same section object again, so the choice also follows the heart purchase.
        Sections.Add(choice);
    }
}
