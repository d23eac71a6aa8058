/*
 * Builds the carousel's touch area and its page dots, and restyles the dots for the current page.
 * BuildLook has to run before any page is placed, because PlacePages uses touchBlocker and calls
 * ShowIndicators, which walks the dots. A click on a dot leads to ShowPage.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class NoMoreMovesSpecialOfferCarousel
{
    const float Height = 360;
    const int MaxPages = 2;
    const float DotSize = 22;
    const float DotStep = 48;
    const float InactiveDotAlpha = 0.35f;
    const float InactiveDotScale = 0.8f;

    SceneObject touchBlocker;
    Picture[] indicators;

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Screen.Width, Height);
        touchBlocker = Object.AddChild("Touch").Add<TouchArea>();
        touchBlocker.Transform.Fill();
        indicators = [.. Enumerable.Range(0, MaxPages).Select(AddIndicator)];
    }

    Picture AddIndicator(int index)
    {
        var dot = Kit.Picture(Object, new LineArt(DotSize, SKColors.White)).At(0, 0, DotSize, DotSize);
        // With two dots the factors are -0.5 and 0.5, which puts them 24 to either side of the
        // middle.
        dot.CentredAt(Screen.Width / 2 + (index - (MaxPages - 1) / 2f) * DotStep, Height + 30);
        var area = dot.Object.AddChild("Touch").Add<TouchArea>();
        // Enlarged because the dot's scale shrinks it too: 48 / 0.8 = 60, and 60 * 0.8 gives an
        // inactive dot a touch width of 48.
        area.Object.Transform.Size = new Vector2(DotStep / InactiveDotScale);
        dot.Object.Add<Button>().Clicked = () => ShowPage(index);
        return dot;
    }

    void ShowIndicators()
    {
        foreach (var (i, dot) in indicators.Index())
        {
            var isCurrent = i == currentPageIndex;
            dot.Object.SetActive(CanSwipe);
            dot.Object.Get<Button>()!.Interactable = !isCurrent;
            dot.Color = SKColors.White.Fade(isCurrent ? 1 : InactiveDotAlpha);
            dot.Object.Transform.Scale = new Vector3(isCurrent ? 1 : InactiveDotScale);
        }
    }
}
