namespace Quenmarsh.Vellacor.Endless;

partial class NoMoreMovesPanel
{
    /// <summary>From the bottom of the screen; one offer fits below.</summary>
    const float SheetBottom = 448;

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("NoMoreMoves_Title"), closes: false);
        popup.Dimming = new DimmingArt(0.8f) { IsThinOverBoard = true };

        // The sheet stands on its lower edge, so that the buttons stay in place from page to page.
        popup.Sheet.Transform.Pivot = new Vector2(0.5f, 0);
        popup.Sheet.Transform.AnchoredPosition = new Vector2(0, SheetBottom - Screen.Height / 2);
        AddSection<NMMSubSectionUIController>();
        AddSection<AreYouSureSubSectionUIController>();
        var failed = AddSection<FailedSubSectionUIController>();
        AddSection<RestartBuyHeartSectionUI>();
        Sections.Add(failed);
    }
}
