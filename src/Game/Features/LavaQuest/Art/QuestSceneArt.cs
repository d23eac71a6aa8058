using SkiaSharp;

namespace LavaQuest;

/// <summary>What a window of the rules shows.</summary>
public enum QuestScene { Start, Climb, Fall, Share }

/// <summary>One of the four windows of the rules.</summary>
public sealed record QuestSceneArt(LavaQuestThemeTypes Theme, string Animal, QuestScene Scene) : RoundWindowArt(Palette.Orange)
{
    static readonly string[] animals = ["unicorn", "owl", "bear", "panda", "raccoon", "rabbit", "lion", "frog", "cat", "dog", "koala", "penguin"];
    static readonly SKColor[] shirts = [Palette.Blue, Palette.Teal, Palette.Purple, Palette.Green, Palette.Pink, Palette.Red];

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
                using (canvas.Moved(0, 74, 1.22f))
                    canvas.Draw(swimmer, -swimmer.Size.Width / 2, -150);

                break;

            default:
                PaintStep(canvas, 0, 94, 0.66f);
                canvas.DrawCentred(new ChestArt(220, ChestTier.Royal, Open: true), 0, -24);
                PaintPlayer(canvas, 5, -108, 110, 0.98f);
                PaintPlayer(canvas, 1, 108, 110, 0.98f);
                PaintPlayer(canvas, -1, 0, 128, 1.1f);
                break;
        }
    }

    void PaintStart(SKCanvas canvas)
    {
        PaintStep(canvas, 0, 88, 0.66f);
        foreach (var (row, count) in new[] { 4, 5, 4 }.Index())
        {
            for (var i = 0; i < count; i++)
            {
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
        var art = number < 0
            ? new QuestPlayerArt(Animal, Palette.Orange)
            : new QuestPlayerArt(animals[number % animals.Length], shirts[number % shirts.Length], number % QuestPlayerArt.Poses);
        canvas.Draw(art, -QuestPlayerArt.Foot.X, -QuestPlayerArt.Foot.Y);
    }
}
