namespace UiKit;

/// <summary>A tooltip bubble that points at its target from above, or from below if there is no room.</summary>
public sealed partial class SpeechBubble : Component, ILanguageChanged
{
    const float PageMargin = 20;
    const float Corner = 60;

    IPlaced? target;

    internal float TextSize { get; set; } = 32;

    /// <summary>The bubble stays out of this strip at the top of the screen.</summary>
    public float TopMargin { get; set; } = PageMargin;

    /// <summary>Between the arrow and the target, for what hangs out of that.</summary>
    public float Gap { get; set; }

    public Phrase Text
    {
        get => label.Text;
        set
        {
            label.Text = value;
            Fit();
        }
    }

    /// <summary>Shows it at the target with an animation and a sound.</summary>
    public void PointAt(IPlaced target)
    {
        StandAt(target);
        this.Pop();
        this.Sound("item-pops");
    }

    /// <summary>Shows it at the target without animation.</summary>
    public void StandAt(IPlaced target)
    {
        this.target = target;
        Object.SetActive(true);
        Fit();
        var area = target.ScreenArea();
        var size = Object.Transform.Size;
        var isAbove = area.Bottom + Gap + TooltipArt.ArrowLength + size.Y + TopMargin < Screen.Height;
        var half = size.X / 2;

        // A bubble wider than the screen is left-aligned.
        var x = Math.Max(PageMargin + half, Math.Min(area.MidX, Screen.Width - PageMargin - half));
        var corner = Math.Min(Corner, half);
        var arrow = Math.Clamp(area.MidX - x + half, corner, size.X - corner);
        bubble.Art = new TooltipArt(size.X, size.Y, arrow, PointsUp: !isAbove);

        // The pivot is the arrow's tip.
        var at = Object.Transform;
        at.Scale = Vector3.One;
        at.Pivot = new Vector2(arrow / size.X, isAbove ? -TooltipArt.ArrowLength / size.Y : 1 + TooltipArt.ArrowLength / size.Y);
        at.Position = new Vector3(x - half + arrow, isAbove ? area.Bottom + Gap : area.Top - Gap, 0);
    }

    public void Hide() => Object.SetActive(false);

    public void LanguageChanged()
    {
        if (target is not null && Object.IsActive)
            StandAt(target);
        else
            Fit();
    }
}
