using Quenmarsh.Core.EventBasedSystem;

namespace Quenmarsh.Quibb;

/// <summary>A popup's animations and its show and hide events.</summary>
public sealed class PopupConfig
{
    public GameEvent OnPreShow { get; } = new();

    public GameEvent OnAfterShow { get; } = new();

    public GameEvent OnHide { get; } = new();

    /// <summary>Whether a tap on the background closes the popup.</summary>
    public bool IsBackgroundActCloseButton { get; set; } = true;

    /// <summary>Also switches the object off, so that the animations of a hidden popup stop.</summary>
    public bool DeactivatesWhenHidden { get; set; }

    public bool IsAnimating { get; set; }

    /// <summary>The layers play simultaneously.</summary>
    public IReadOnlyList<PopupAnimationLayer> OpenAnimations { get; set; } = [];

    public IReadOnlyList<PopupAnimationLayer> CloseAnimations { get; set; } = [];
}

public sealed record PopupAnimationLayer(PopupAnimationType Type, float Duration = 0.2f);

public enum PopupAnimationType { Scale, Fade }
