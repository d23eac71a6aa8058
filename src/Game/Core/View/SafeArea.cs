namespace Quenmarsh.Vellacor.Endless;

/// <summary>Keeps what stands below its object clear of notches and rounded corners.</summary>
public sealed class SafeArea : Component
{
    public static SafeArea? Instance => The<SafeArea>();

    /// <summary>To be called again whenever a banner comes or goes.</summary>
    public void SetSafeArea()
    {
        var area = Screen.SafeArea;
        var place = Object.Transform;
        place.AnchorMin = new Vector2(area.Left, area.Top) / Screen.Size;
        place.AnchorMax = new Vector2(area.Right, area.Bottom) / Screen.Size;
        place.AnchoredPosition = place.SizeDelta = Vector2.Zero;
    }

    /// <summary>Does any part of a thing stand where it may be hidden?</summary>
    public static bool IsOutsideSafeArea(IPlaced thing) => !Screen.SafeArea.Contains(thing.ScreenArea());

    protected override void WhenStarted() => SetSafeArea();
}
