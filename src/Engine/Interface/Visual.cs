namespace Engine;

/// <summary>A component that draws into its object's rectangle.</summary>
public abstract class Visual : Component
{
    /// <summary>Tint and transparency; white leaves the look as it is.</summary>
    public SKColor Color { get; set => Show(ref field, value); } = SKColors.White;

    /// <summary>Whether it blocks touches.</summary>
    public bool CatchesTouches { get; set; } = true;

    /// <summary>
    /// Draws at sub-pixel positions, for slow movement such as clouds. Other visuals snap to pixels, which is sharper and faster.
    /// </summary>
    public bool IsDrifting { get; set; }

    /// <summary>
    /// The size that layouts should give it; zero for no preference. Wrapping content returns its unwrapped width, and its height at
    /// the current width.
    /// </summary>
    public virtual Vector2 PreferredSize => Vector2.Zero;

    /// <summary>The art that continues beyond the screen when the window has another aspect ratio; usually null.</summary>
    protected internal virtual IExtendsPastScreen? ScreenSurround => null;

    /// <summary>Origin at the upper left corner of the rectangle, y down.</summary>
    protected abstract void Draw(Pen pen);

    protected void Redraw() => Object.Redraw();

    /// <summary>Marks the parent layouts dirty.</summary>
    protected void SizeChanged() => Object.World.LayoutChanged(Object);

    /// <summary>Called after drawing failed; the replacement must not fail again.</summary>
    internal virtual void Replace() => Enabled = false;

    internal void Paint(Pen pen) => Draw(pen);

    /// <summary>Sets a value that needs a redraw but no layout.</summary>
    private protected void Show<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;

        field = value;
        Redraw();
    }
}
