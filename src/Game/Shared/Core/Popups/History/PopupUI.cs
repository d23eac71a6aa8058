namespace Quenmarsh.Quibb;

/// <summary>The objects of a popup that its base class controls.</summary>
public sealed class PopupUI
{
    /// <summary>The popup is visible while this is drawn.</summary>
    public required Canvas Canvas { get; init; }

    public required Group CanvasGroup { get; init; }

    /// <summary>The object that the scale animations act on.</summary>
    public required SceneObject Bounds { get; init; }

    public Button? CloseButton { get; init; }

    /// <summary>Covers the page behind the popup.</summary>
    public Button? BackgroundCloseButton { get; init; }
}
