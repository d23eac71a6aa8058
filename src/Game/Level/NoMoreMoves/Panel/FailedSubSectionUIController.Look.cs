/*
 * Builds a difficulty label before the base look; ShowDifficultyTag hides it for normal levels,
 * although its text is set even then.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class FailedSubSectionUIController
{
    Label difficultyTag;

    protected override void BuildLook()
    {
        difficultyTag = Kit.Sentence(Object, size: 52);
        base.BuildLook();
    }

    void ShowDifficultyTag(DDA_LevelDifficultyType type)
    {
        difficultyTag.Object.SetActive(type != DDA_LevelDifficultyType.Normal);
        difficultyTag.Text = Texts.Get(type == DDA_LevelDifficultyType.VeryHard ? "Objective_VeryHard" : "Objective_Hard");
    }
}
