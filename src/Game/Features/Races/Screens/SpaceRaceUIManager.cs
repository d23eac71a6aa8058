/*
 * Gives the shared race code the space race's popups and texts. The texts are looked up at each
 * call and most depend on IsStreak, so they follow the manager's current mode.
 */
using Quenmarsh.Vellacor.Endless;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The screens of the space race. In streak mode they speak of levels in a row.</summary>
public sealed class SpaceRaceUIManager : RaceUIManagerBase
{
    /// <summary>
    /// May be null, yet the popups use it without a check, so the manager must exist before they
    /// ask for it.
    /// </summary>
    public static SpaceRaceUIManager? Instance => The<SpaceRaceUIManager>();

    public override RaceKind Race => RaceKind.Space;

    public override RaceStartPopupBase StartPopup => The<SpaceRaceStartPopup>()!;

    public override RaceMainPopupBase MainPopup => The<SpaceRaceMainPopup>()!;

    public override bool IsPopupOpen => HomeTurn.IsOpen<SpaceRaceStartPopup>() || HomeTurn.IsOpen<SpaceRaceMainPopup>();

    bool IsStreak => Manager.IsStreakModeActive;

    /// <summary>
    /// The start score is not subtracted: a start of 5 and a score of 12 show 12.
    /// </summary>
    public override float GetDisplayScore(float startScore, float participantScore) => participantScore;

    public override Phrase GetRaceTitle() => Texts.Get(IsStreak ? "Race_Space_MainDescriptionStreakFormat" : "Race_Space_MainDescriptionFormat", Target);

    public override Phrase GetOfferTitle() => Texts.Get(IsStreak ? "Race_Space_StartDescriptionStreakFormat" : "Race_Space_StartDescriptionFormat", Target);

    public override Phrase GetOfferGain() => Texts.Get("Race_Space_StartGain");

    public override Phrase GetGain() => GetStageGain("Race_Space_NextStageFormat");

    /// <summary>
    /// Passes its texts to the inherited overload with parameters; it does not call itself.
    /// </summary>
    public override void ShowRules() => ShowRules(
        Texts.Get(IsStreak ? "Race_Space_RulesTitleStreak" : "Race_Space_RulesTitleStandard"),
        Texts.Get(IsStreak ? "Race_Intro_Space_Step1" : "Race_Intro_Island_Step1"),
        Texts.Get(IsStreak ? "Race_Space_RuleStreak" : "Race_Space_RuleStandard"),
        Texts.Get("Race_Space_RuleWinner"));
}
