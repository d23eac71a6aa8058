using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The objects of a full page that explains a feature in steps: cream cards with round windows on alternating sides, joined by arrows.
/// Its panel decides when they appear.
/// </summary>
public sealed record InfoPage(
    SceneObject Object, SceneObject Backdrop, SceneObject Title, IReadOnlyList<SceneObject> Steps, CandyButton ContinueButton)
{
    const float StepsTop = 206;
    const float StepsHeight = 1448;
    const float MaxStepHeight = 462;
    const float Margin = 70;
    const float MaxWindowRadius = 204;

    /// <summary>The window's radius as a part of a step's height.</summary>
    const float WindowShare = 0.46f;

    /// <summary>The card's height as a part of the window's.</summary>
    const float CardShare = 0.74f;

    const float SentenceMargin = 30;
    const float SentenceSize = 50;

    /// <param name="backdrop">A scene of the feature's own that covers the screen.</param>
    public static InfoPage Add(SceneObject panel, Art backdrop, Phrase title, SKColor color, IReadOnlyList<InfoStep> steps, Action closed)
    {
        Kit.Surround(panel, color.Dark(0.25f));
        var scene = Kit.Picture(panel, backdrop).CentredAt(Screen.Width / 2, Screen.Height / 2);
        scene.CatchesTouches = true;
        var page = AddPage(panel);
        var height = Math.Min(MaxStepHeight, StepsHeight / Math.Max(1, steps.Count));
        var rows = AddSteps(page, color, steps, StepsTop + (StepsHeight - steps.Count * height) / 2, height);

        // Touches pass through the steps, so the buttons lie beside them.
        var ribbon = Kit.Ribbon(panel, title, color, width: 720).CentredAt(Screen.Width / 2, 90);
        ribbon.Title.Case = LetterCase.Upper;
        Kit.CloseButton(panel).At(968, 36).Clicked = closed;
        var button = Kit.Button(panel, Texts.Get("System_Continue"), Palette.Green, 520, 150, 76).CentredAt(Screen.Width / 2, 1775);
        button.Clicked = closed;
        return new(page, scene.Object, ribbon.Object, rows, button);
    }

    /// <summary>The x of a step's window in the step.</summary>
    public static float WindowCentre(int index, float stepHeight)
    {
        var side = index % 2 == 0 ? -1 : 1;
        return Screen.Width / 2 + side * (Screen.Width / 2 - Margin - WindowRadius(stepHeight));
    }

    static float WindowRadius(float stepHeight) => Math.Min(MaxWindowRadius, WindowShare * stepHeight);

    static SceneObject AddPage(SceneObject panel)
    {
        var page = panel.AddChild("Steps");
        page.Transform.Fill();
        page.Add<Group>().CatchesTouches = false;
        return page;
    }

    static List<SceneObject> AddSteps(SceneObject page, SKColor color, IReadOnlyList<InfoStep> steps, float top, float height)
    {
        var rows = steps.Select((step, index) =>
            AddStep(page, step, index, color, height, isLast: index == steps.Count - 1).CentredAt(Screen.Width / 2, top + (index + 0.5f) * height));
        return [.. rows];
    }

    static SceneObject AddStep(SceneObject page, InfoStep step, int index, SKColor color, float height, bool isLast)
    {
        var row = page.AddChild("Step");
        row.Transform.Size = new Vector2(Screen.Width, height);
        var side = index % 2 == 0 ? -1 : 1;
        var (radius, window) = (WindowRadius(height), WindowCentre(index, height));
        var (cardWidth, cardHeight) = (Screen.Width - 2 * Margin - radius, 2 * CardShare * radius);
        var card = Kit.Picture(row, new PanelArt(cardWidth, cardHeight)).At(side < 0 ? window : Margin, (height - cardHeight) / 2);
        var sentence = Kit.Sentence(card, step.Sentence, SentenceSize);
        sentence.Style = new("name", SentenceSize, Palette.Ink);
        sentence.At(side < 0 ? radius + SentenceMargin : SentenceMargin, SentenceMargin / 2, cardWidth - radius - 2 * SentenceMargin, cardHeight - SentenceMargin);
        Kit.Picture(row, step.Window(color) with { Radius = radius }).CentredAt(window, height / 2);
        if (!isLast)
            Kit.Picture(row, new CurvedArrowArt(PointsLeft: side > 0)).CentredAt(Screen.Width / 2 - side * 30, height);

        return row;
    }
}
