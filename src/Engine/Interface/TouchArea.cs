namespace Engine;

/// <summary>An invisible rectangle that catches touches.</summary>
public sealed class TouchArea : Visual
{
    protected override void Draw(Pen pen) { }
}
