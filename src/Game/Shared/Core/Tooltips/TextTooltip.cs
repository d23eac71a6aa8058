/*
 * Keeps no copy of its text: the bubble made in BuildLook holds it, so Text is usable only after
 * that.
 */
namespace Quenmarsh.Tooltip;

/// <summary>A tooltip with a text: <c>info.Object.Add&lt;TextTooltip&gt;().Text = Texts.Get("…");</c></summary>
public sealed class TextTooltip : BaseTooltip
{
    public Phrase Text
    {
        get => Bubble.Text;
        set => Bubble.Text = value;
    }

    public void ToggleTooltip()
    {
        if (IsOpen)
            CloseTooltip();
        else
            OpenTooltipBase();
    }
}
