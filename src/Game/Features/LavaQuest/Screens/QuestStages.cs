/*
 * Draws the row of stages from scratch: Show clears the old children, works out the spacing, adds
 * the progress bar and lets AddStage place a chest, a name sign and the marks of its state for
 * each stage. Stages count from 1.
 */
using SkiaSharp;

namespace LavaQuest;

/// <summary>The stages of a long quest in a row: done, current with its prize, and still ahead.</summary>
public sealed class QuestStages : Component
{
    const float Width = 900;
    const float LineY = 80;

    /// <summary>
    /// The clamp in TierOf stops one short of the last entry, so Royal is left to the final stage:
    /// of six, stages 3 to 5 are Gold.
    /// </summary>
    static readonly ChestTier[] tiers = [ChestTier.Wood, ChestTier.Silver, ChestTier.Gold, ChestTier.Royal];

    /// <summary>The last stage always has the best chest.</summary>
    public static ChestTier TierOf(int stage, int count) => stage >= count ? ChestTier.Royal : tiers[Math.Clamp(stage - 1, 0, tiers.Length - 2)];

    public void Show(int current, int count)
    {
        // Copied first, since destroying a child may alter the list being walked.
        foreach (var old in Object.Children.ToArray())
            old.Destroy();

        // Four stages give 730 / 3, about 243, starting at x 85; three are held to 300, starting
        // at 150; a single one sits at 450.
        var gap = count > 1 ? Math.Min(300, (Width - 170) / (count - 1)) : 0;
        var left = (Width - gap * (count - 1)) / 2;
        Kit.Bar(Object, gap * (count - 1) + 20, Palette.Green, 24).At(left - 10, LineY - 12).Share = count > 1 ? (current - 1f) / (count - 1) : 0;
        for (var stage = 1; stage <= count; stage++)
            AddStage(left + gap * (stage - 1), stage, current, count);
    }

    void AddStage(float x, int stage, int current, int count)
    {
        var (isDone, isCurrent) = (stage < current, stage == current);
        if (isCurrent)
            Kit.Glow(Object, 120, Palette.Gold).CentredAt(x, LineY);

        Kit.Picture(Object, new ChestArt(isCurrent ? 152 : 124, TierOf(stage, count), Open: isDone) { IsEmpty = true }).CentredAt(x, LineY - 8);
        if (isCurrent)
        {
            var board = Kit.Picture(Object, new QuestBoardArt(196, 56, 28, LavaQuestThemeProvider.ActiveTheme.Night)).CentredAt(x, LineY + 36);
            LavaQuestPage.AddPrize(board, 58, 42).Text = Kit.Amount(LavaQuestControllerReward.GetStageRewardVudoForStage(stage));
        }

        if (isDone)
            Kit.Picture(Object, new DoneArt(62)).CentredAt(x + 52, LineY + 30);

        var color = isDone ? Palette.Green : isCurrent ? Palette.Orange : Palette.Purple.Light(0.35f);
        var sign = Kit.Chip(Object, color, 176, 50).CentredAt(x, LineY + 92);
        var name = Kit.Number(sign, Texts.Get("LavaQuest_StageFormat", stage), 33);
        (name.Case, name.Margins) = (LetterCase.Upper, new Vector4(10, 0, 10, 0));
    }
}
