namespace Quenmarsh.Vellacor.Endless;

partial class RestartUIController
{
    protected override void BuildLook()
    {
        AddPopup(Texts.Get("Restart_AreYouSure")).Title.Case = LetterCase.Upper;

        // Whoever is about to lose something in an event is told so first.
        AddSection<RestartAreYouSureSectionUI>();
        var choice = AddSection<RestartFailedSectionUI>();
        AddSection<RestartBuyHeartSectionUI>();
        Sections.Add(choice);
    }
}
