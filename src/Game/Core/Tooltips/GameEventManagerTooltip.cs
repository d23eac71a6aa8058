using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Tooltip;

/// <summary>Lets tooltips know of each other.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class GameEventManagerTooltip : EventBus<TooltipEventTypes>
{
    public static GameEventManagerTooltip? Instance => The<GameEventManagerTooltip>();
}

public enum TooltipEventTypes : byte
{
    /// <summary>With the tooltip that opens.</summary>
    ANY_TOOLTIP_OPENED,

    /// <summary>All of them are to vanish at once.</summary>
    ALL_TOOLTIP_CLOSED,
}
