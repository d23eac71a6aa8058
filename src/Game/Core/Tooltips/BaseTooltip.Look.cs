namespace Quenmarsh.Tooltip;

partial class BaseTooltip
{
    protected SpeechBubble Bubble { get; private set; }

    protected override void BuildLook()
    {
        Bubble = Kit.Tooltip(Object);

        // Its neighbours in a list mustn't cover it.
        Bubble.Object.Add<Canvas>(canvas => (canvas.OverridesOrder, canvas.Order) = (true, CanvasLayers.Tooltips));
    }
}
