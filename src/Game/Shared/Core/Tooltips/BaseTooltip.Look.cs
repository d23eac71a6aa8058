namespace Quenmarsh.Tooltip;

partial class BaseTooltip
{
    protected SpeechBubble Bubble { get; private set; }

    protected override void BuildLook()
    {
        Bubble = Kit.Tooltip(Object);

        // Drawn above its siblings in a list.
        Bubble.Object.Add<Canvas>(canvas => (canvas.OverridesOrder, canvas.Order) = (true, CanvasLayers.Tooltips));
    }
}
