namespace Quenmarsh.Vellacor.Endless;

partial class NoMoreMovesPanel
{
    protected override void BuildLook()
    {
        AddPopup(Texts.Get("NoMoreMoves_Title"), closes: false);
        AddSection<NMMSubSectionUIController>();

        // Whoever is about to lose something in an event is told so here.
        AddSection<AreYouSureSubSectionUIController>();
        var failed = AddSection<FailedSubSectionUIController>();
        AddSection<RestartBuyHeartSectionUI>();
        Sections.Add(failed);
    }
}
