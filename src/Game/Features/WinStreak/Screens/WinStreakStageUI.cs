/*
 * Draws one step of the level-end bar: BuildStep lays out the parts, UpdateVisuals then chooses
 * between chest, tick and glow for a win count, and ShowProgress stretches the gold fill. Chest,
 * tick and glow hang under one icon object, so the completion animation scales them together and
 * leaves the number and the bar alone. BarLength is read while the bar is built, so it has to be
 * set before that.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>A step on the level-end bar: its chest or a tick over its number, and the bar to the right of it.</summary>
public sealed class WinStreakStageUI : LevelRow
{
    const float BarHeight = 38;
    const float ChestSide = 92;
    const int MaxSeparators = 15;

    /// <summary>
    /// Null for a step without a bar, hence the null checks in ShowProgress.
    /// </summary>
    Picture? fill;
    SceneObject icon = null!;
    TreasureChest chest = null!;
    Picture tick = null!;
    Picture glow = null!;

    /// <summary>The distance to the next stage.</summary>
    public float BarLength { get; set; }

    /// <summary>The next gift glows.</summary>
    public bool IsNext { get; set; }

    public override void UpdateVisuals(int winCount)
    {
        // A claimed step keeps its tick even if the win count falls below it, and a step without
        // gifts has a tick from the start.
        var isDone = winCount >= DisplayLevel || IsGiftClaimed || !HasGifts;
        tick.Object.SetActive(isDone);
        chest.Object.SetActive(!isDone);
        glow.Object.SetActive(IsNext && !isDone);
    }

    public void PlayIconCompletionAnimation() => new TweenRow(icon)
        .Append(icon.ScaleTo(1.25f, 0.25f).With(Ease.OutBack))
        .Append(icon.ScaleTo(1, 0.2f).With(Ease.OutBounce));

    protected override void BuildStep()
    {
        if (HasBar)
            AddBar();

        icon = Object.AddChild("Icon").At(0, 0, 0, 0);
        glow = Kit.Glow(icon, 84, edge: 0.3f).CentredAt(0, -12);
        chest = Kit.Chest(icon, Tier, ChestSide).CentredAt(0, -14);
        tick = Kit.Picture(icon, new DoneArt(58)).CentredAt(0, -4);
        Kit.Heading(Object, $"{DisplayLevel}", 34, StreakColors.Ember).At(0, 50);
        if (IsCheckpoint)
            Kit.Picture(Object, new StepPlateArt(30, IsShield: true, IsReached: false)).CentredAt(DisplayLevel < 10 ? -32 : -42, 49);
    }

    protected override void ShowProgress(float progress)
    {
        // Hidden at zero, because the minimum width below would still draw a stub.
        fill?.Object.SetActive(progress > 0);
        // The fill is at least as wide as the bar is high: on a bar of 200, a progress of 0.1
        // gives 20, which is raised to 38.
        fill?.At(0, FillArt.Inset - BarHeight / 2, Math.Max(BarHeight, progress * BarLength), BarHeight - 2 * FillArt.Inset);
    }

    protected override void OpenChest() => chest.Open();

    void AddBar()
    {
        Kit.Picture(Object, new PillArt(BarHeight, StreakColors.Ember.Dark(0.58f))).At(0, -BarHeight / 2, BarLength, BarHeight);
        fill = Kit.Picture(Object, new FillArt(BarHeight, Palette.Gold));
        var wins = EndLevel - DisplayLevel;
        // One part per win: from step 4 to step 8 there are lines at 1/4, 2/4 and 3/4, each moved
        // back by half its width of 3. Steps more than 15 wins apart get no lines.
        for (var win = 1; win < wins && wins <= MaxSeparators; win++)
            Kit.Picture(Object, new LineArt(3, SKColors.White.Fade(0.3f))).At(BarLength * win / wins - 1.5f, -10, 3, 20);
    }
}
