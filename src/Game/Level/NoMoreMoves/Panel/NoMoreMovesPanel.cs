namespace Quenmarsh.Vellacor.Endless;

/// <summary>The panel of a stuck board. Giving up steps through what would be lost, and each step still offers to play on.</summary>
public sealed partial class NoMoreMovesPanel : SectionedPanel, IBlocksInterstitials
{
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
        foreach (var section in WarningSection.Registered)
            AddWarning(section, areYouSure).AddChild("Choice").Add<NoMoreMovesChoice>();

        AddCarousel();
    }

    protected override void WhenActive()
    {
        PrepareOffers();
        base.WhenActive();
    }

    protected override void Show(PanelSection section)
    {
        base.Show(section);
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
}

/// <summary>The panel's sections, numbered as in analytics.</summary>
public enum NMMSections
{
    None, NMM, Winstreak, HatRush, AreYouSure, Failed, BuyHeart, MergeCombo, MergeComboLightning, SeasonPass, LavaQuest, DrillOffer,
    AncientAdventure, SpaceRace,
}
