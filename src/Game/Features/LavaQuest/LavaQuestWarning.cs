/*
 * Shows the scene, the level sign and the sentence about the loss, and may appear only while the
 * quest is Started. BuildLook makes the parts with a fixed theme and animal, and WhenActive then
 * fills them from the saved quest.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace LavaQuest;

/// <summary>Warns that giving up means to fall: the player wavers at the edge of the step.</summary>
public sealed class LavaQuestWarning : WarningContent
{
    const float CardHeight = 430;

    Picture scene = null!;
    Label level = null!;
    Label sentence = null!;

    public override bool CanShow => LavaQuestManagerState.State == LavaQuestStates.Started;

    protected override void BuildLook()
    {
        scene = Kit.Picture(Object, new QuestEdgeArt(LavaQuestThemeTypes.LAVA, "fox")).At(0, 0);
        var sign = Kit.Picture(Object, new QuestSignArt(150, 64, Palette.Purple)).At(26, 24);
        level = Kit.Number(sign, size: 40, on: Palette.Purple.Dark(0.55f));
        sentence = Kit.Sentence(Object, size: 44).At(0, CardHeight + 16, Width, Height - CardHeight - 16);
    }

    protected override void WhenActive()
    {
        var theme = LavaQuestThemeProvider.ActiveTheme;
        scene.Art = new QuestEdgeArt(theme, QuestPlayer.Mine.Animal);
        // The saved level counts the steps already won, and the one being played comes after them:
        // with 2 won of 7 the sign reads 3/7.
        level.Text = $"{LavaQuestManagerSaveLoad.Quest.level + 1}/{LavaQuestStepCountProvider.Get()}";
        sentence.Text = Texts.Get("LavaQuest_YouLoseQuestFormat", LavaQuestThemeProvider.GetLocalizedName(theme));
        PunchRestartTitle();
    }
}
