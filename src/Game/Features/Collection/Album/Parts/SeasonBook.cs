/*
 * Builds an animated book scene from a season's look: the open book, the scenery that rises from
 * it, the figures, and sparks on top. Show starts from nothing each time, so it can be called
 * again for another season. Positions are measured from the book's middle, with y growing
 * downwards.
 */
namespace Quenmarsh.Collection;

/// <summary>A season's pop-up book. Its object is the middle of the book; scenery and figures unfold from back to front.</summary>
public sealed class SeasonBook : Component
{
    const float UnfoldSeconds = 0.4f;
    const float FigureStaggerSeconds = 0.07f;
    const float HoverHeight = 10;
    const float HoverSeconds = 1.6f;

    /// <summary>Figures above this line are in the air and hover.</summary>
    const float SkyLine = -200;

    public static SeasonBook Add(SceneObject parent, float x, float y) => parent.AddChild("Book").CentredAt(x, y).Add<SeasonBook>();

    public void Show(SeasonLook look)
    {
        Object.DestroyChildren();
        Kit.Picture(this, new OpenBookArt());
        var scenery = Kit.Picture(this, new BookSceneryArt(look.scenery));
        var frame = scenery.Object.Transform;
        // The art measures its origin from the top and the pivot from the bottom, hence the 1
        // minus. With the pivot on the origin, the scenery unfolds from that line and not from its
        // middle.
        frame.Pivot = new Vector2(0.5f, 1 - BookSceneryArt.Origin.Y / frame.Height);
        frame.AnchoredPosition = Vector2.Zero;
        frame.Scale = new Vector3(1, 0, 1);
        scenery.ScaleYTo(1, UnfoldSeconds).With(Ease.OutBack, Motions.Overshoot).UntilTap();
        // Figures start while the scenery is still rising: the first after 0.2 s, the third after
        // 0.2 + 2 * 0.07 = 0.34 s.
        foreach (var (index, figure) in look.figures.Index())
            AddFigure(figure, UnfoldSeconds / 2 + index * FigureStaggerSeconds);

        foreach (var (x, y, radius) in new[] { (-150, -320, 16), (118, -338, 12), (360, -170, 14), (-364, -160, 12) })
            Kit.Picture(this, new SparkArt(radius)).CentredAt(x, y);
    }

    void AddFigure(BookFigure figure, float delay)
    {
        var picture = Kit.Picture(this, new CutOutArt(figure.picture, figure.size, IsMirrored: figure.isMirrored)).CentredAt(figure.x, figure.y);
        picture.Object.Transform.Angles = new Vector3(0, 0, -figure.turn);
        picture.SetScale(0);
        picture.ScaleTo(1, UnfoldSeconds).With(Ease.OutBack, Motions.Overshoot).After(delay).UntilTap();
        if (figure.y > SkyLine)
            return;

        picture.IsDrifting = true;
        // Slides count y upwards, so the sign turns: a figure at -250 rests at 250 and rises to
        // 260. Adding the delay gives each hovering figure its own period, so they drift out of
        // step.
        picture.SlideYTo(HoverHeight - figure.y, HoverSeconds + delay).With(Ease.InOutSine).Forever(toAndFro: true).UntilHidden();
    }
}
