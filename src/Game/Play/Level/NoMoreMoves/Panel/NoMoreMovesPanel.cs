namespace Quenmarsh.Vellacor.Endless;

/// <summary>The panel of a stuck board. Giving up steps through what would be lost, and each step still offers to play on.</summary>
public sealed partial class NoMoreMovesPanel : SectionedPanel, IBlocksInterstitials
{
    string? reportedSection;

    public static NoMoreMovesPanel? Instance => The<NoMoreMovesPanel>();

    public override bool IsFullScreen => true;

    public NMMSections NMMCurrentSection => CurrentSection switch
    {
        INmmUISection section => section.Section,
        FailedSubSectionUIController => NMMSections.Failed,
        RestartBuyHeartSectionUI => NMMSections.BuyHeart,
        _ => NMMSections.None,
    };

    /// <summary>The player declines to play on.</summary>
    public void OnClickNextButton()
    {
        if (GlobalVariables.RemoteConfigRecord.NMMRestartActive)
        {
            GoOn();
            return;
        }

        // With restarts disabled, return to the board.
        ClosePanel();
        EventTypes.NOMOREMOVESPANELCLOSEDWITHCLOSEBUTTON.Raise();
    }

    public void ClosePanel() => Object.SetActive(false);

    protected override void WhenCreated()
    {
        var areYouSure = Sections.OfType<AreYouSureSubSectionUIController>().First();
        foreach (var page in WarningSection.Registered)
            AddWarning(page, areYouSure).AddChild("Choice").Add<NoMoreMovesChoice>();

        AddCarousel();
    }

    protected override void WhenActive()
    {
        PrepareOffers();
        PlaceDrillOfferSection();
        base.WhenActive();
    }

    protected override void Show(PanelSection section)
    {
        base.Show(section);
        ReportSection(ReportedNameOf(section));
        UpdateOffersFor(section);
    }

    protected override void OnOpened()
    {
        base.OnOpened();
        RestartController.Instance?.SetRestartLocation(RestartLocation.NoMoreMoves);
        GlobalVariables.GameData.Player.NoMoreMovesCount++;
        EventTypes.NOMOREMOVESPANELOPENED.Raise();
    }

    protected override void BeforeNextPanel() => EventTypes.NOMOREMOVESPANELCLOSED.Raise();

    protected override void OnClosed()
    {
        ReportSection(null);
        base.OnClosed();
    }

    /// <summary>The sections that analytics counts as screens of their own; null for the others.</summary>
    static string? ReportedNameOf(PanelSection section) => section switch
    {
        AreYouSureSubSectionUIController or FailedSubSectionUIController => section.GetType().Name,
        WarningSection { Section: NMMSections.Winstreak } => "WinstreakSubSectionUIController",
        _ => null,
    };

    /// <summary>Reports the previous section as closed and the named one as opened.</summary>
    void ReportSection(string? name)
    {
        (var previous, reportedSection) = (reportedSection, name);
        if (previous is not null)
            EventTypes.UI_ACTIVATION.Raise(new UIActivationEventParameters(previous, UIActivation.Closed, IsFullScreen: false));
        if (name is not null)
            EventTypes.UI_ACTIVATION.Raise(new UIActivationEventParameters(name, UIActivation.Opened, IsFullScreen: false));
    }

    /// <summary>The gold rush's page stands before the main section when it is the primary offer, and after it otherwise.</summary>
    void PlaceDrillOfferSection()
    {
        if (Sections.Find(static section => section is WarningSection { Section: NMMSections.DrillOffer }) is not { } offer)
            return;

        Sections.Remove(offer);
        Sections.Insert(isDrillPrimary ? 0 : 1, offer);
    }
}

/// <summary>The panel's sections, numbered as in analytics. The last one is any feature without a number.</summary>
public enum NMMSections
{
    None, NMM, Winstreak, HatRush, AreYouSure, Failed, BuyHeart, MergeCombo, MergeComboLightning, SeasonPass, LavaQuest, DrillOffer,
    AncientAdventure, SpaceRace, Other,
}
