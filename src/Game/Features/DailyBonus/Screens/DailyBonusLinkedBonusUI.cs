/*
 * Draws the numbered dots and the bars between them that show progress through the linked bonuses.
 * BuildLook creates them once into two lists, and UpdateLinkedBonusUI then recolours and hides
 * them by index. Positions come from the row sizes in DailyBonusItemUI, so both stay aligned.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The chain beside the linked bonuses, which turns green step by step.</summary>
public sealed class DailyBonusLinkedBonusUI : Component
{
    static readonly SKColor completed = new(0, 182, 0);
    static readonly SKColor locked = new(64, 14, 142);
    static readonly SKColor currentBorder = new(255, 255, 152);
    static readonly SKColor currentInner = new(255, 255, 225);

    readonly List<(Picture Track, Picture Fill)> lines = [];
    readonly List<(Picture Dot, Picture Tick, Label Number)> dots = [];

    /// <summary>
    /// The index is the number of bonuses taken, which is also the zero-based position of the next
    /// one. Before BuildLook has run the lists are empty and nothing happens.
    /// </summary>
    public void UpdateLinkedBonusUI(int currentIndex, int totalCount)
    {
        foreach (var (i, (track, fill)) in lines.Index())
        {
            // Bar i joins dots i and i + 1, so a total of 3 shows bars 0 and 1 and hides the last.
            track.Object.SetActive(i + 1 < totalCount);
            fill.Silhouette = i < currentIndex ? completed : locked;
        }

        foreach (var (i, (dot, tick, number)) in dots.Index())
        {
            // At index 2, dots 0 and 1 are green, dot 2 is current and dot 3 is locked. At 4 no
            // dot is current and all four are green.
            var (border, inner) = i < currentIndex ? (completed, completed) : i == currentIndex ? (currentBorder, currentInner) : (locked, locked);
            dot.Object.SetActive(i < totalCount);
            dot.Art = new ChainDotArt(border, inner, IsCurrent: i == currentIndex);
            tick.Object.SetActive(i < currentIndex);
            number.Object.SetActive(i >= currentIndex);
            number.Style = new TextStyle("display", 42, i == currentIndex ? Palette.OnMaple : SKColors.White);
        }
    }

    protected override void BuildLook()
    {
        const int Count = DailyBonusController.LinkedBonusCount;
        for (var i = 0; i < Count - 1; i++)
        {
            // Halfway between two dots: the first bar is centred at 72 + 81 = 153, between dots at
            // 72 and 234.
            var track = AddBar(Object, 28, Palette.Track).CentredAt(0, CentreOf(i) + DailyBonusItemUI.Step / 2);
            // The fill is a child of its track, so hiding the track hides both.
            lines.Add((track, AddBar(track, 16, locked)));
        }

        for (var i = 0; i < Count; i++)
        {
            var dot = Kit.Picture(Object, new ChainDotArt(locked, locked, IsCurrent: false)).CentredAt(0, CentreOf(i));
            dots.Add((dot, Kit.Picture(dot, new GlyphArt(Glyph.Check, 48, SKColors.White, 20)), Kit.Number(dot, $"{i + 1}", 42)));
        }
    }

    /// <summary>
    /// The middle of the row with this zero-based index, measured from the top of the first row.
    /// </summary>
    static float CentreOf(int index) => DailyBonusItemUI.Step * index + DailyBonusItemUI.Height / 2;

    /// <summary>A horizontal line art stretched into an upright bar; the dots cover its ends.</summary>
    static Picture AddBar(SceneObject parent, float width, SKColor color)
    {
        var bar = Kit.Picture(parent, new LineArt(width, color));
        // One step long, so that the bar reaches from one dot's centre to the next.
        bar.Object.Transform.Size = new Vector2(width, DailyBonusItemUI.Step);
        return bar;
    }
}
