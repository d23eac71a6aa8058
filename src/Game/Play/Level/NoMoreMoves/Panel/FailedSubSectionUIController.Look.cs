/*
 * Puts a red badge near the top of the failed section's scene and sets its text and visibility
 * from the level's difficulty.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class FailedSubSectionUIController
{
    CountBadge difficultyTag;

    protected override void BuildLook()
    {
        base.BuildLook();
        difficultyTag = Kit.Badge(RewardScene, color: Palette.Red, height: 56).CentredAt(WarningContent.Width / 2, 24);
    }

    void ShowDifficultyTag(DDA_LevelDifficultyType type)
    {
        // A Normal level also gets the hard text here, but the next line hides the badge.
        difficultyTag.Text = Texts.Get(type == DDA_LevelDifficultyType.VeryHard ? "Objective_VeryHard" : "Objective_Hard");
        difficultyTag.Object.SetActive(type != DDA_LevelDifficultyType.Normal);
    }
}
