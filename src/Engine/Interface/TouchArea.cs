namespace Engine;

/// <summary>Shows nothing, but catches the touches in its rectangle: behind a list, over a page that must wait.</summary>
public sealed class TouchArea : Visual
{
    protected override void Draw(Pen pen) { }
}
