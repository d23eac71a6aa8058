namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The player is stuck: he can play on, or give up. On the way out he hears step by step what he would lose, and at each step he can
/// still play on.
/// </summary>
public sealed partial class NoMoreMovesPanel : SectionedPanel
{
    public static NoMoreMovesPanel? Instance => The<NoMoreMovesPanel>();

    public override bool IsFullScreen => true;

    public NMMSections NMMCurrentSection => (CurrentSection as INmmUISection)?.Section ?? NMMSections.None;

    /// <summary>He doesn't play on.</summary>
    public void OnClickNextButton()
    {
        if (GlobalVariables.RemoteConfigRecord.NMMRestartActive)
        {
            GoOn();
            return;
        }

        // Without restarts there is nothing to lead to: he looks at his board for help.
        ClosePanel();
        EventTypes.NOMOREMOVESPANELCLOSEDWITHCLOSEBUTTON.Raise();
    }

    public void ClosePanel() => Object.SetActive(false);

    protected override void OnOpened()
    {
        base.OnOpened();
        RestartController.Instance?.SetRestartLocation(RestartLocation.NoMoreMoves);
        GlobalVariables.GameData.Player.NoMoreMovesCount++;
        EventTypes.NOMOREMOVESPANELOPENED.Raise();
    }

    protected override void BeforeNextPanel() => EventTypes.NOMOREMOVESPANELCLOSED.Raise();
}

/// <summary>The steps of the panel, as reports number them.</summary>
public enum NMMSections
{
    None, NMM, Winstreak, HatRush, AreYouSure, Failed, BuyHeart, MergeCombo, MergeComboLightning, SeasonPass, LavaQuest, DrillOffer,
    AncientAdventure, SpaceRace,
}
