/*
 * Paints the picture inside a round window, with coordinates that count from the window's middle.
 * PaintPlace lays down a themed gradient with rays, and PaintHero sets the scene's steps, players
 * or chests. PaintStep and PaintPlayer take the point where a step's surface or a pawn's foot
 * belongs and shift the art by its own anchor, so both can be given nearly the same point. Later
 * calls cover earlier ones, so the order of the calls is the depth of the scene.
 */
using SkiaSharp;

namespace LavaQuest;

/// <summary>What a window of the rules shows.</summary>
public enum QuestScene { Start, Climb, Fall, Share, Stages }

/// <summary>One of the windows of the rules.</summary>
public sealed record QuestSceneArt(LavaQuestThemeTypes Theme, string Animal, QuestScene Scene) : RoundWindowArt(Palette.Orange)
{
    static readonly string[] animals = ["unicorn", "owl", "bear", "panda", "raccoon", "rabbit", "lion", "frog", "cat", "dog", "koala", "penguin"];
    static readonly SKColor[] shirts = [Palette.Blue, Palette.Teal, Palette.Purple, Palette.Green, Palette.Pink, Palette.Red];

    /// <summary>The player's stage, from 1, and the number of stages; only <see cref="QuestScene.Stages"/> shows them.</summary>
    public (int Current, int Count) Stage { get; init; }

    protected override void PaintPlace(SKCanvas canvas)
    {
        canvas.Fill(Shape.Box(-200, -200, 400, 400), Brush.Down(
            (Theme.Pick("#7A2A8E", "#58B8F0", "#2FA8C8"), 0), (Theme.Pick("#FF7A4A", "#E8F6FF", "#E8F6B0"), 0.42f),
            (Theme.Pick("#FFD25A", "#FFFFFF", "#8CE8D8"), 0.58f), (Theme.Pick("#F8551E", "#6FA8F6", "#1E8C98"), 1)));
        canvas.DrawCentred(new RaysArt(230, Palette.Glow, 0.6f, 12), 0, -20);
    }

    protected override void PaintHero(SKCanvas canvas)
    {
        switch (Scene)
        {
            case QuestScene.Start:
                PaintStart(canvas);
                break;

            case QuestScene.Climb:
                // From far to near: the scale grows from 0.3 to 0.6 while y goes down the picture,
                // so a nearer step covers a farther one.
                PaintStep(canvas, 92, -56, 0.3f);
                PaintStep(canvas, -74, 14, 0.42f, 2, QuestStepKind.Next);
                PaintStep(canvas, 40, 104, 0.6f, 1, QuestStepKind.Passed);
                using (canvas.Moved(-44, -84, 0.8f))
                    canvas.DrawCentred(new CurvedArrowArt(PointsLeft: true), 0, 0);

                PaintPlayer(canvas, -1, 44, 104, 1.24f);
                canvas.DrawTurned(new IconArt(Icon.ChequeredFlag, 70), 112, -104, 8);
                break;

            case QuestScene.Fall:
                var swimmer = new QuestSwimmerArt(Theme, Animal, Palette.Orange);
                // The swimmer's water surface lies 150 below its top, so this puts the middle of
                // the surface at (0, 74).
                using (canvas.Moved(0, 74, 1.22f))
                    canvas.Draw(swimmer, -swimmer.Size.Width / 2, -150);

                break;

            case QuestScene.Stages:
                PaintStages(canvas);
                break;

            // Share is the named scene that ends here. The own player comes last, to stand in
            // front of the other two and the chest.
            default:
                PaintStep(canvas, 0, 94, 0.66f);
                canvas.DrawCentred(new ChestArt(220, ChestTier.Royal, Open: true), 0, -24);
                PaintPlayer(canvas, 5, -108, 110, 0.98f);
                PaintPlayer(canvas, 1, 108, 110, 0.98f);
                PaintPlayer(canvas, -1, 0, 128, 1.1f);
                break;
        }
    }

    /// <summary>A bar with a chest for each stage, filled up to the player.</summary>
    void PaintStages(SKCanvas canvas)
    {
        const float half = 128, height = 38, y = 64;

        // Runs from 0 at the first stage to 1 at the last: stage 3 of 5 gives 2 / 4 = 0.5, the
        // middle of the bar. One stage or none gives 0, which avoids a division by zero.
        var share = Stage.Count > 1 ? (Stage.Current - 1f) / (Stage.Count - 1) : 0;
        var bar = Shape.Pill(-half - height / 2, y, 2 * half + height, height);
        canvas.Fill(bar.Inset(-5), SKColors.White);
        canvas.Fill(bar, Palette.Track);
        canvas.InnerShadow(bar, 5, 4, Palette.Shadow.Fade(0.4f));
        // At share 0 this is still a dot 28 wide under the first chest; at share 1 it is 284 wide,
        // which leaves 5 of the track at either end.
        canvas.Fill(Shape.Pill(-half - height / 2 + 5, y + 5, 2 * half * share + height - 10, height - 10), Brush.Metal(Palette.Green));
        for (var stage = 1; stage <= Stage.Count; stage++)
        {
            var x = Stage.Count > 1 ? float.Lerp(-half, half, (stage - 1f) / (Stage.Count - 1)) : 0;
            // Up to three stages keep the full size. Five shrink by 0.6, to about 74 for the
            // current chest and 55 for the others.
            var length = (stage == Stage.Current ? 124 : 92) * Math.Min(1, 3f / Stage.Count);
            canvas.DrawCentred(new ChestArt(length, QuestStages.TierOf(stage, Stage.Count), Open: stage < Stage.Current) { IsEmpty = true }, x, y - 0.42f * length);
        }

        PaintPlayer(canvas, -1, float.Lerp(-half, half, share), y + 84, 0.9f);
    }

    void PaintStart(SKCanvas canvas)
    {
        PaintStep(canvas, 0, 88, 0.66f);
        foreach (var (row, count) in new[] { 4, 5, 4 }.Index())
        {
            for (var i = 0; i < count; i++)
            {
                // The last row keeps just its two ends, which leaves the middle free for the own
                // player in front. That makes 4 + 5 + 2 = 11 others.
                if (row < 2 || i is 0 or 3)
                    PaintPlayer(canvas, 5 * row + i, 62 * (i - (count - 1) / 2f), 56 + 24 * row, 0.78f);
            }
        }

        PaintPlayer(canvas, -1, 0, 116, 1.2f);
    }

    void PaintStep(SKCanvas canvas, float x, float y, float scale, int number = 0, QuestStepKind kind = QuestStepKind.Ahead)
    {
        using var place = canvas.Moved(x, y, scale);
        canvas.Draw(new QuestStepArt(Theme, number, kind), -QuestStepArt.Top.X, -QuestStepArt.Top.Y);
    }

    /// <param name="number">-1 is the own player.</param>
    void PaintPlayer(SKCanvas canvas, int number, float x, float y, float scale)
    {
        using var place = canvas.Moved(x, y, scale);
        // Number picks animal, shirt and pose, each wrapping at its own length: 13 gives animal 1,
        // shirt 1 and pose 1, the same player as number 1.
        var art = number < 0
            ? new QuestPlayerArt(Animal, Palette.Orange)
            : new QuestPlayerArt(animals[number % animals.Length], shirts[number % shirts.Length], number % QuestPlayerArt.Poses);
        canvas.Draw(art, -QuestPlayerArt.Foot.X, -QuestPlayerArt.Foot.Y);
    }
}
