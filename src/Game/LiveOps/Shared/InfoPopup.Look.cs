using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class InfoPopup
{
    const float StepsTop = 380;
    const float StepsHeight = 1300;
    const float MaxStepHeight = 430;
    const float PictureOffset = 290;
    const float SentenceWidth = 520;
    const float Darkness = 0.92f;

    SceneObject? page;

    protected override void BuildLook()
    {
        Object.Add<Canvas>(static canvas => (canvas.OverridesOrder, canvas.Order) = (true, CanvasLayers.InfoPopup));
        popUpCanvasGroup = Kit.Fade(this);
        var dimming = Picture.Add(Object, new DimmingArt(Darkness), "Dimming").Object;
        dimming.Transform.Fill();
        dimming.Add<Button>().Clicked = OnClickCloseButton;
    }

    /// <returns>The pieces in the order in which they appear.</returns>
    List<SceneObject> BuildSteps(Phrase title, SKColor color, IReadOnlyList<InfoStep> steps)
    {
        page?.Destroy();
        page = Object.AddChild("Steps");
        page.Transform.Fill();
        page.Add<Group>().CatchesTouches = false;

        var height = Math.Min(MaxStepHeight, StepsHeight / Math.Max(1, steps.Count));
        var top = StepsTop + (StepsHeight - steps.Count * height) / 2;
        List<SceneObject> pieces = [Kit.Ribbon(page, title, color, width: 760).CentredAt(Screen.Width / 2, top - 140)];
        foreach (var (index, step) in steps.Index())
            pieces.Add(AddStep(step, index, color, height, isLast: index == steps.Count - 1).CentredAt(Screen.Width / 2, top + (index + 0.5f) * height));

        pieces.Add(Kit.Heading(page, Texts.Get("LiveOps_TapToContinue"), 50, Palette.Purple).At(Screen.Width / 2, 1780));
        return pieces;
    }

    /// <summary>Pictures alternate between left and right, with an arrow towards the next.</summary>
    SceneObject AddStep(InfoStep step, int index, SKColor color, float height, bool isLast)
    {
        var side = index % 2 == 0 ? -1 : 1;
        var row = page!.AddChild("Step");
        row.Transform.Size = new Vector2(Screen.Width, height);
        var (x, y) = (Screen.Width / 2 + side * PictureOffset, height / 2);
        Kit.Glow(row, 0.55f * height, color.Light(0.3f).Fade(0.8f), 0.3f).CentredAt(x, y);
        Kit.Picture(row, step.Picture.At(0.62f * height, SKColors.White)).CentredAt(x, y);
        Kit.Sentence(row, step.Sentence, 48, SKColors.White).At(Screen.Width / 2 - side * 180, y, SentenceWidth);
        if (!isLast)
        {
            var arrow = Kit.Picture(row, GlyphArt.OnButton(Glyph.Next, 140, Palette.Gold) with { Color = Palette.Gold });
            arrow.CentredAt(Screen.Width / 2, height).Object.Transform.Angles = new Vector3(0, 0, side < 0 ? -40 : -140);
        }

        return row;
    }
}
