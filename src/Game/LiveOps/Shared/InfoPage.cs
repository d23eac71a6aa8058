using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The objects of a page that explains a feature in steps. Its panel decides when they appear.</summary>
public sealed record InfoPage(SceneObject Object, SceneObject Title, IReadOnlyList<SceneObject> Steps, SceneObject Prompt)
{
    const float StepsTop = 380;
    const float StepsHeight = 1300;
    const float MaxStepHeight = 430;
    const float PictureOffset = 290;
    const float SentenceWidth = 520;

    /// <summary>The part of a step's height that its sentence may fill without reaching the arrows.</summary>
    const float SentenceShare = 0.62f;

    const float Darkness = 0.92f;

    public static Button AddDimming(SceneObject panel, Action tapped)
    {
        var dimming = Picture.Add(panel, new DimmingArt(Darkness), "Dimming").Object;
        dimming.Transform.Fill();
        return dimming.Add<Button>(button => button.Clicked = tapped);
    }

    public static InfoPage Add(SceneObject panel, Phrase title, SKColor color, IReadOnlyList<InfoStep> steps)
    {
        var page = panel.AddChild("Steps");
        page.Transform.Fill();
        page.Add<Group>().CatchesTouches = false;

        var height = Math.Min(MaxStepHeight, StepsHeight / Math.Max(1, steps.Count));
        var top = StepsTop + (StepsHeight - steps.Count * height) / 2;
        var ribbon = Kit.Ribbon(page, title, color, width: 760).CentredAt(Screen.Width / 2, top - 140);
        ribbon.Title.Case = LetterCase.Upper;
        var rows = steps.Select((step, index) =>
            AddStep(page, step, index, color, height, isLast: index == steps.Count - 1).CentredAt(Screen.Width / 2, top + (index + 0.5f) * height));
        return new(page, ribbon, [.. rows], Kit.Heading(page, Texts.Get("LiveOps_TapToContinue"), 50, Palette.Purple).At(Screen.Width / 2, 1780));
    }

    /// <summary>Pictures alternate between left and right, with an arrow towards the next.</summary>
    static SceneObject AddStep(SceneObject page, InfoStep step, int index, SKColor color, float height, bool isLast)
    {
        var side = index % 2 == 0 ? -1 : 1;
        var row = page.AddChild("Step");
        row.Transform.Size = new Vector2(Screen.Width, height);
        var (x, y) = (Screen.Width / 2 + side * PictureOffset, height / 2);
        Kit.Glow(row, 0.55f * height, color.Light(0.3f).Fade(0.8f), 0.3f).CentredAt(x, y);
        Kit.Picture(row, step.Picture.At(0.62f * height, SKColors.White)).CentredAt(x, y);
        Kit.Sentence(row, step.Sentence, 48, SKColors.White)
            .At((Screen.Width - SentenceWidth) / 2 - side * 180, y - SentenceShare * height / 2, SentenceWidth, SentenceShare * height);
        if (!isLast)
            Kit.Picture(row, new CurvedArrowArt(PointsLeft: side > 0)).CentredAt(Screen.Width / 2 - side * 30, height);

        return row;
    }
}
