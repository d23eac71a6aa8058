namespace Quenmarsh.Vellacor.Endless;

/// <summary>Keeps its children inside the screen's safe area.</summary>
public sealed class SafeArea : Component
{
    public static SafeArea? Instance => The<SafeArea>();

    /// <summary>Call again whenever a banner is shown or hidden.</summary>
    public void SetSafeArea()
    {
        var area = Screen.SafeArea;
        var transform = Object.Transform;
        transform.AnchorMin = new Vector2(area.Left, area.Top) / Screen.Size;
        transform.AnchorMax = new Vector2(area.Right, area.Bottom) / Screen.Size;
        transform.AnchoredPosition = transform.SizeDelta = Vector2.Zero;
    }

    /// <summary>True if any part of the object lies outside the safe area.</summary>
    public static bool IsOutsideSafeArea(IPlaced element) => !Screen.SafeArea.Contains(element.ScreenArea());

    protected override void WhenStarted() => SetSafeArea();
}
