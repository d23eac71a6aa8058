/*
 * Places the active rows around the centre and puts the arrow in the first gap. Callers pass the
 * main goal first; the list is reversed so that it ends up on the right.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Centres the visible rows side by side, the main goal on the right, with an arrow between them.</summary>
public sealed class ObjectiveRowLayout : Component
{
    const float Spacing = 44;
    const float RepositionSeconds = 0.3f;

    Picture arrow = null!;

    public void Apply(IReadOnlyList<ObjectiveTargetRowUI> rows, bool animated)
    {
        var visible = rows.Where(static row => row.Object.ActiveSelf).Reverse().Select(static row => row.Object).ToList();
        // The left edge of the whole group. Rows 304 and 356 wide take 704 with the gap, so x
        // starts at -352, the middles are -200 and 174, and the arrow stands at -26.
        var x = -(Spacing * (visible.Count - 1) + visible.Sum(static row => row.Transform.Width)) / 2;
        arrow.Object.SetActive(visible.Count > 1);
        if (visible.Count > 1)
            arrow.Object.Transform.AnchoredPosition = new Vector2(x + visible[0].Transform.Width + Spacing / 2, 0);

        foreach (var row in visible)
        {
            var middle = x + row.Transform.Width / 2;
            // The tag pairs this layout with the row, so only its own earlier slide is stopped,
            // which would otherwise pull the row away again.
            Tweens.KillTagged((this, row));
            if (animated)
                row.SlideXTo(middle, RepositionSeconds).Tagged((this, row));
            else
                row.Transform.AnchoredPosition = new Vector2(middle, 0);

            x += row.Transform.Width + Spacing;
        }
    }

    protected override void BuildLook()
    {
        arrow = Kit.Picture(Object, new GlyphArt(Glyph.Next, 56, Palette.Orange, 20));
        arrow.Object.SetActive(false);
    }
}
