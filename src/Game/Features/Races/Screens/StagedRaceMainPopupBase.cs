/*
 * Builds and refreshes the stage banner of a race page and words its result. BuildScene takes the
 * parts from the derived class's BuildBanner and keeps them in the fields, so it must run before
 * RefreshStageBanner, which fills them. Both are sealed: a derived race varies only the art and
 * the parts.
 */
using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The main page of a race in stages: above the track stands the current stage with the winner's prize.</summary>
public abstract class StagedRaceMainPopupBase : RaceMainPopupBase
{
    Picture banner = null!;
    Label stageText = null!;
    PrizePlate prize = null!;
    SceneObject pointer = null!;

    /// <summary>A lost stage can be repeated, or another run can start.</summary>
    bool CanTryAgain => Manager.FailureBehaviorType != RaceFailureBehavior.EndEvent || (Manager.IsOffered && Manager.GetRaceDurationSeconds() > 0);

    /// <summary>The way from stage to stage.</summary>
    /// <param name="stage">Counts from 0.</param>
    protected abstract Art BannerOf(int stage, int stages);

    protected abstract (Picture Chest, Label StageText, PrizePlate Prize, SceneObject Pointer) BuildBanner(SceneObject page);

    protected sealed override void BuildScene(SceneObject page)
    {
        // Stage 0 of 1 only fills the place until RefreshStageBanner sets the real art.
        banner = Kit.Picture(page, BannerOf(0, 1)).At(0, 0);
        (var chest, stageText, prize, pointer) = BuildBanner(page);
        chest.ScaleTo(1.03f, 1.1f).With(Ease.InOutSine).Forever(toAndFro: true);
        stageText.Case = LetterCase.Upper;
    }

    protected sealed override void RefreshStageBanner()
    {
        // StageNumber counts from 1 but BannerOf from 0: stage 2 of 3 asks for BannerOf(1, 3).
        banner.Art = BannerOf(StageNumber - 1, Manager.TotalStages);
        stageText.Text = Texts.Get("Race_Stage_TitleFormat", StageNumber);
        prize.Show(UI.GetRewards(1));
        // Read after Show, so that the pointer matches the plate's state for this stage's prize.
        pointer.SetActive(prize.Object.ActiveSelf);
    }

    protected sealed override Phrase GetResultText(int rank, bool hasReward)
    {
        var ordinal = rank.ToLocalizedOrdinal();
        // The order matters: advancing from stage 3 of 3 gives the completed text only without a
        // reward, as the first case takes it otherwise. The last case, with neither reward nor
        // advance, depends on CanTryAgain.
        return (hasReward, HasAdvanced) switch
        {
            (true, true) => Texts.Get("Race_Stage_SuccessRewardFormat", StageNumber, ordinal),
            (true, false) => Texts.Get("Race_Stage_RewardNoAdvanceFormat", StageNumber, ordinal),
            (false, true) when StageNumber >= Manager.TotalStages => Texts.Get("Race_Stage_RaceCompletedFormat", ordinal),
            (false, true) => Texts.Get("Race_Stage_SuccessAdvanceFormat", StageNumber, ordinal),
            _ => Texts.Get(CanTryAgain ? "Race_Stage_FailedDescription" : "Race_Stage_OverDescription"),
        };
    }
}
