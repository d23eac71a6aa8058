/*
 * Opens a popup that explains the quest in four illustrated steps, once the saved quest marks its
 * tutorial as shown; before that a call does nothing.
 */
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
        // Scene and sentence are chosen together, so the picture matches the text; both sentences
        // take the same step count.
        var (scene, beatLevels) = LavaQuestStepCountProvider.IsStagedMode
            ? (QuestScene.Stages, "LavaQuest_PassLevelsFormat")
            : (QuestScene.Climb, "LavaQuest_InfoBeatLevelsFormat");
        var stage = (LavaQuestManagerSaveLoad.Quest.currentStage, LavaQuestRemote.Live.GetStageCount());
        InfoPopup.Instance!.Show(Texts.Get("LiveOps_HowItWorks"), Palette.Red,
        [
            Step(QuestScene.Start, Texts.Get("LavaQuest_StartWithFormat", LavaQuestRun.PlayerCount - 1)),
            Step(scene, Texts.Get(beatLevels, steps)),
            Step(QuestScene.Fall, Texts.Get("LavaQuest_InfoFall")),
            Step(QuestScene.Share, Texts.Get("LavaQuest_InfoShareLabel", Kit.Amount(LavaQuestControllerReward.Prize))),
        ], backdrop: new QuestLandArt(theme));

        // Each picture gets the same theme, animal and stage pair; the stage is captured, so it
        // must be assigned before the first call.
        InfoStep Step(QuestScene scene, Phrase sentence) => new(new QuestSceneArt(theme, animal, scene) { Stage = stage }, sentence);
    }
}
