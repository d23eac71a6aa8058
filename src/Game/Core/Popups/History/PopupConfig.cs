using Quenmarsh.Core.EventBasedSystem;

namespace Quenmarsh.Quibb;

/// <summary>How a popup opens and closes, and who hears of it.</summary>
public sealed class PopupConfig
{
    public GameEvent OnPreShow { get; } = new();

    public GameEvent OnAfterShow { get; } = new();

    public GameEvent OnHide { get; } = new();

    /// <summary>A tap beside the popup closes it, too.</summary>
    public bool IsBackgroundActCloseButton { get; set; } = true;

    public bool IsAnimating { get; set; }

    /// <summary>All layers of a motion begin together.</summary>
    public IReadOnlyList<PopupAnimationLayer> OpenAnimations { get; set; } = [];

    public IReadOnlyList<PopupAnimationLayer> CloseAnimations { get; set; } = [];
}

public sealed record PopupAnimationLayer(PopupAnimationType Type, float Duration = 0.2f);

public enum PopupAnimationType { Scale, Fade }
