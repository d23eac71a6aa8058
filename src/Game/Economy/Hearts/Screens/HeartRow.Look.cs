/*
 * Draws the hearts as one centred row above the timer. ShowHearts creates icons as the cap
 * requires and keeps them in a list for reuse, so a smaller cap hides the surplus instead of
 * removing it.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class HeartRow
{
    const float Width = 812;
    const float Height = 320;
    const float RowWidth = 740;
    const float MaxHeartSize = 144;

    /// <summary>A higher configured cap shows only this many icons.</summary>
    const int MaxIcons = 10;

    readonly List<Picture> icons = [];
    Label heartTimerTitleText;
    TimeChip heartTimer;

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Width, Height);
        Kit.Picture(Object, new SunburstArt(Width, Height, Palette.Purple));

        var timer = Kit.Row(Object, 20).CentredAt(Width / 2, 250);
        heartTimerTitleText = Kit.Heading(timer, size: 44, on: Palette.Purple);
        heartTimer = Kit.TimeChip(timer, height: 64);
    }

    /// <param name="own">The count without the heart at stake, which is drawn broken.</param>
    void ShowHearts(int count, int own, int cap)
    {
        var shown = Math.Clamp(cap, 1, MaxIcons);
        // A cap of 5 gives min(144, 740 / 5 = 148) = 144; a cap of 10 gives 74, which keeps the
        // row within its width.
        var size = Math.Min(MaxHeartSize, RowWidth / shown);
        while (icons.Count < shown)
            icons.Add(Kit.Picture(Object, new IconArt(Icon.Heart, size)));

        foreach (var (i, icon) in icons.Index())
        {
            icon.Object.SetActive(i < shown);
            // With count 3 and own 2, icons 0 and 1 are whole, icon 2 is broken, and the later
            // ones are faded.
            icon.Art = new IconArt(i >= own && i < count ? Icon.BrokenHeart : Icon.Heart, size);
            icon.Color = i < count ? SKColors.White : Palette.DeepVelvet.Fade(0.45f);
            icon.At(0, 0, size, size).CentredAt(Width / 2 + (i - (shown - 1) / 2f) * size, 120);
        }
    }
}
