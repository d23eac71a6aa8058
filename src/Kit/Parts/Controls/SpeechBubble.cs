namespace UiKit;

/// <summary>A bubble that explains something: its arrow points at the thing, from above or, where there is no room, from below.</summary>
public sealed partial class SpeechBubble : Component, ILanguageChanged
{
    const float PageMargin = 20;
    const float Corner = 60;

    internal float TextSize { get; set; } = 32;

    public Phrase Text
    {
        get => label.Text;
        set
        {
            label.Text = value;
            Fit();
        }
    }

    /// <summary>Pops up at a thing, wherever that stands on the screen.</summary>
    public void PointAt(IPlaced thing)
    {
        StandAt(thing);
        this.Pop();
        this.Sound("item-pops");
    }

    /// <summary>Stands there without any motion.</summary>
    public void StandAt(IPlaced thing)
    {
        Object.SetActive(true);
        Fit();
        var target = thing.ScreenArea();
        var size = Object.Transform.Size;
        var isAbove = target.Bottom + TooltipArt.ArrowLength + size.Y + PageMargin < Screen.Height;
        var half = size.X / 2;

        // What is wider than the screen begins on it.
        var x = Math.Max(PageMargin + half, Math.Min(target.MidX, Screen.Width - PageMargin - half));
        var corner = Math.Min(Corner, half);
        var arrow = Math.Clamp(target.MidX - x + half, corner, size.X - corner);
        bubble.Art = new TooltipArt(size.X, size.Y, arrow, PointsUp: !isAbove);

        // It grows out of the arrow's tip.
        var at = Object.Transform;
        at.Scale = Vector3.One;
        at.Pivot = new Vector2(arrow / size.X, isAbove ? -TooltipArt.ArrowLength / size.Y : 1 + TooltipArt.ArrowLength / size.Y);
        at.Position = new Vector3(x - half + arrow, isAbove ? target.Bottom : target.Top, 0);
    }

    public void Hide() => Object.SetActive(false);

    public void LanguageChanged() => Fit();

    protected override void CopyFrom(Component original) => Text = ((SpeechBubble)original).Text;
}
