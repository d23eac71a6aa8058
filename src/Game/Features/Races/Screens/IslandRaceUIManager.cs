/*
 * Gives the island race its popups and wording, which the shared base class, the flow controller
 * and the home button read through the overrides.
 */
using Quenmarsh.Vellacor.Endless;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The screens of the island race.</summary>
public sealed class IslandRaceUIManager : RaceUIManagerBase
{
    public static IslandRaceUIManager? Instance => The<IslandRaceUIManager>();

    public override RaceKind Race => RaceKind.Island;

    public override RaceStartPopupBase StartPopup => The<IslandRaceStartPopup>()!;

    public override RaceMainPopupBase MainPopup => The<IslandRaceMainPopup>()!;

    /// <summary>
    /// Either popup counts, so the pipeline's turn goes on while the flow moves from the offer to
    /// the race.
    /// </summary>
    public override bool IsPopupOpen => HomeTurn.IsOpen<IslandRaceStartPopup>() || HomeTurn.IsOpen<IslandRaceMainPopup>();

    /// <summary>
    /// Built on each read, so it follows the current target.
    /// </summary>
    Phrase Levels => Texts.Get("Race_BeatLevelFormat", Target);

    /// <summary>
    /// The start score is left out: with a start of 40 and a score of 3, 3 is shown.
    /// </summary>
    public override float GetDisplayScore(float startScore, float participantScore) => participantScore;

    public override Phrase GetRaceTitle() => Texts.Get("Race_Island_MainDescriptionFormat", Levels);

    public override Phrase GetOfferTitle() => Texts.Get("Race_Island_StartDescriptionFormat", Levels);

    public override Phrase GetOfferGain() => Texts.Get("Race_Island_StartGain");

    public override Phrase GetGain() => GetStageGain("Race_Island_NextStageFormat");

    public override void ShowRules() => ShowRules(
        Texts.Get("Race_Space_RulesTitleStandard"), Texts.Get("Race_Intro_Island_Step1"), Texts.Get("Race_Space_RuleStandard"),
        Texts.Get("Race_Island_RuleWinner"));
}
