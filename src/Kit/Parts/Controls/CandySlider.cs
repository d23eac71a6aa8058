/*
 * Builds a bar with a fill and a knob inside it, and hands these two to the base class as Filled
 * and Knob.
 */
namespace UiKit;

/// <summary>A slider with a filled bar and a cream knob.</summary>
public sealed class CandySlider : Slider
{
    const float BarHeight = 34;

    protected override void BuildLook()
    {
        Object.Add<TouchArea>();
        var way = Kit.Picture(Object, new BarArt(BarHeight)).Object;
        // The anchors span the full width at mid-height, so a SizeDelta of 0 keeps the bar as wide
        // as the slider.
        way.Transform.AnchorMin = new Vector2(0, 0.5f);
        way.Transform.AnchorMax = new Vector2(1, 0.5f);
        way.Transform.SizeDelta = new Vector2(0, BarHeight);

        var fill = Kit.Picture(way, new FillArt(BarHeight, Palette.Blue));
        fill.Object.Transform.Fill(FillArt.Inset);
        Filled = fill;
        var knob = Kit.Picture(way, KnobArt.Slider);
        knob.Object.Transform.AnchoredPosition = new Vector2(0, 2);
        Knob = knob;
    }
}
