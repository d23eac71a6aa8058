using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>The rules, behind the "i" of the running quest.</summary>
public static class LavaQuestRules
{
    public static void Show()
    {
        if (!LavaQuestManagerSaveLoad.Quest.tutorialShowed)
            return;

        var (theme, animal, steps) = (LavaQuestThemeProvider.ActiveTheme, QuestPlayer.Mine.Animal, LavaQuestStepCountProvider.Get());
        var beatLevels = LavaQuestStepCountProvider.IsStagedMode ? "LavaQuest_PassLevelsFormat" : "LavaQuest_InfoBeatLevelsFormat";
        InfoPopup.Instance!.Show(Texts.Get("LiveOps_HowItWorks"), Palette.Red,
        [
            Step(QuestScene.Start, Texts.Get("LavaQuest_StartWithFormat", LavaQuestRun.PlayerCount - 1)),
            Step(QuestScene.Climb, Texts.Get(beatLevels, steps)),
            Step(QuestScene.Fall, Texts.Get("LavaQuest_InfoFall")),
            Step(QuestScene.Share, Texts.Get("LavaQuest_InfoShareLabel", Kit.Amount(LavaQuestControllerReward.Prize))),
        ], backdrop: new QuestLandArt(theme));

        InfoStep Step(QuestScene scene, Phrase sentence) => new(new QuestSceneArt(theme, animal, scene), sentence);
    }
}
