using Quenmarsh.Vellacor.Endless;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The screens of the big race, which speaks of the level to reach.</summary>
public sealed class BigRaceUIManager : RaceUIManagerBase
{
    public static BigRaceUIManager? Instance => The<BigRaceUIManager>();

    public override RaceKind Race => RaceKind.Big;

    public override RaceStartPopupBase StartPopup => The<BigRaceStartPopup>()!;

    public override RaceMainPopupBase MainPopup => The<BigRaceMainPopup>()!;

    public override bool IsPopupOpen => HomeTurn.IsOpen<BigRaceStartPopup>() || HomeTurn.IsOpen<BigRaceMainPopup>();

    /// <summary>The level that ends the race: of the one that runs, else of one that starts now.</summary>
    Phrase Level => Texts.Get(
        "Race_ReachLevelFormat", RaceActive ? (int)Manager.TargetScore : GetSetPlayerDataValues.GetCheckPointRealStage() + Target);

    public override Phrase GetRaceTitle() => Texts.Get("Race_Big_MainDescriptionFormat", Level);

    public override Phrase GetOfferTitle() => Texts.Get("Race_Big_StartDescriptionFormat", Level);

    public override Phrase GetOfferGain() => Texts.Get("Race_FirstThreeWin");

    public override Phrase GetGain() => Texts.Get("Race_FirstThreeWin");

    public override void ShowRules() => ShowRules(
        Texts.Get("Race_Space_RulesTitleStandard"), Texts.Get("Race_Intro_Island_Step1"), GetRaceTitle(), Texts.Get("Race_FirstThreeWin"));
}
