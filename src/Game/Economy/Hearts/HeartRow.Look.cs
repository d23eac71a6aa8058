/*
 * Builds the heart row and repaints it from HeartController's counts.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class HeartRow
{
    const float Length = 124;

    readonly List<Picture> hearts = [];
    SceneObject row;
    TimeChip nextHeart;

    protected override void BuildLook()
    {
        Kit.Stack(Object, 24);
        row = Kit.Row(Object, 8);
        nextHeart = Kit.TimeChip(Object);
    }

    void ShowHearts(object? parameter)
    {
        if (HeartController.Instance is not { } counter)
            return;

        // Pictures are only added, so when the cap drops the surplus ones stay, faded beyond the
        // count.
        while (hearts.Count < counter.GetMaxHeartAmount())
            hearts.Add(Kit.Picture(row, new IconArt(Icon.Heart, Length)));

        foreach (var (i, heart) in hearts.Index())
        {
            // With 3 hearts, one at stake, OwnHearts is 2: index 2 is broken, and 3 onwards are
            // faded.
            heart.Art = new IconArt(i >= counter.OwnHearts && i < counter.currentHeartAmount ? Icon.BrokenHeart : Icon.Heart, Length);
            heart.Color = SKColors.White.Fade(i < counter.currentHeartAmount ? 1 : 0.2f);
        }
    }
}
