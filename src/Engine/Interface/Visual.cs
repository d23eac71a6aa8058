namespace Engine;

/// <summary>A component that draws into its object's rectangle.</summary>
public abstract class Visual : Component
{
    /// <summary>Tint and transparency; white leaves the look as it is.</summary>
    public SKColor Color { get; set => Show(ref field, value); } = SKColors.White;

    /// <summary>Whether a touch ends here or falls through.</summary>
    public bool CatchesTouches { get; set; } = true;

    /// <summary>
    /// Moves so slowly that its steps from pixel to pixel would be seen, like a cloud. Everything else is sharper, and drawn
    /// faster, on whole pixels.
    /// </summary>
    public bool IsDrifting { get; set; }

    /// <summary>
    /// What it would like to measure; layouts ask for it. None by default. What wraps tells its width without line breaks
    /// and its height at the present width: layouts settle all widths first.
    /// </summary>
    public virtual Vector2 PreferredSize => Vector2.Zero;

    /// <summary>What goes on round the screen in a window of another shape. Most things have nothing there.</summary>
    protected internal virtual IExtendsPastScreen? ScreenSurround => null;

    /// <summary>Origin at the upper left corner of the rectangle, y down.</summary>
    protected abstract void Draw(Pen pen);

    protected void Redraw() => Object.Redraw();

    /// <summary>The look measures something else now: layouts above have to look again.</summary>
    protected void SizeChanged() => Object.World.LayoutChanged(Object);

    protected override void CopyFrom(Component original)
    {
        var other = (Visual)original;
        (Color, CatchesTouches, IsDrifting) = (other.Color, other.CatchesTouches, other.IsDrifting);
    }

    /// <summary>It can't be drawn; whatever shows instead must not fail again.</summary>
    internal virtual void Replace() => Enabled = false;

    internal void Paint(Pen pen) => Draw(pen);

    /// <summary>Sets a value that changes the picture, but not its size.</summary>
    private protected void Show<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        Redraw();
    }
}
