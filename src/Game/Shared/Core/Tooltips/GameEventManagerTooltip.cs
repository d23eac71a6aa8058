using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Tooltip;

/// <summary>The event bus through which tooltips close each other.</summary>
[Order(ExecutionOrder.Buses)]
public sealed class GameEventManagerTooltip : EventBus<TooltipEventTypes>
{
    public static GameEventManagerTooltip? Instance => The<GameEventManagerTooltip>();
}

public enum TooltipEventTypes : byte
{
    /// <summary>The payload is the tooltip that opened.</summary>
    ANY_TOOLTIP_OPENED,

    /// <summary>Closes every tooltip immediately.</summary>
    ALL_TOOLTIP_CLOSED,
}
