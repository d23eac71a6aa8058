using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A bubble above or below an item, with one highlighted phrase. It hides after a moment or at the next press.</summary>
public sealed class VerticalTooltip : Component
{
    const float OpenSeconds = 0.2f;
    const float CloseSeconds = 0.11f;
    const float AutoHideSeconds = 1;
    const float ArrowEdgePadding = 54;
    const float PageMargin = 30;
    const float MaxWidth = 800;
    const float TextSize = 34;

    /// <summary>How far the arrow reaches into the item.</summary>
    const float Overlap = 14;

    static readonly SKColor defaultHighlightedColor = SKColor.Parse("#FFD95A");

    Picture bubble = null!;
    Label contentText = null!;
    Label contentHighlighted = null!;
    bool isClosing;

    /// <param name="isUpper">The item is in the upper half of its view, so the bubble hangs below it.</param>
    public void InternalShow(IPlaced target, (string Normal, string Highlighted) texts, bool isUpper, SKColor? highlightedColor = null)
    {
        isClosing = false;
        (contentText.Text, contentHighlighted.Text) = texts;
        contentHighlighted.Color = highlightedColor ?? defaultHighlightedColor;
        Object.SetActive(true);
        Tweens.KillOf(this);
        Place(target.ScreenArea(), isUpper);
        Object.Transform.Scale = Vector3.Zero;
        this.ScaleTo(1, OpenSeconds).With(Ease.OutBack);
        Tweens.Later(this, AutoHideSeconds, ForceHide);
    }

    public void ForceHide()
    {
        isClosing = true;
        Tweens.KillOf(this);
        this.ScaleTo(0, CloseSeconds).With(Ease.InBack).OnComplete(() => Object.SetActive(false));
    }

    protected override void BuildLook()
    {
        bubble = Object.Add<Picture>(picture => picture.CatchesTouches = false);
        contentText = Kit.Sentence(this, size: TextSize, color: SKColors.White);
        contentHighlighted = Kit.Sentence(this, size: TextSize);
        contentText.Margins = contentHighlighted.Margins = new Vector4(30, 18, 30, 18);
    }

    /// <summary>A quick tap presses and releases in one frame; that is the tap that opened the bubble.</summary>
    protected override void EachFrame()
    {
        if (!isClosing && Pointer.WasPressed && Object.Transform.Scale.X > 0)
            ForceHide();
    }

    /// <param name="item">On the screen, y up.</param>
    void Place(SKRect item, bool isBelow)
    {
        var width = Math.Clamp(contentText.PreferredSize.X + 2, 2 * ArrowEdgePadding, MaxWidth);
        var height = contentText.PreferredHeight(width);
        var left = Math.Clamp(item.MidX - width / 2, PageMargin, Screen.Width - PageMargin - width);
        var arrow = Math.Clamp(item.MidX - left, ArrowEdgePadding, width - ArrowEdgePadding);
        bubble.Art = new TooltipArt(width, height, arrow, PointsUp: isBelow);

        var transform = Object.Transform;
        transform.Size = new Vector2(width, height);
        transform.Pivot = new Vector2(arrow / width, isBelow ? 1 + TooltipArt.ArrowLength / height : -TooltipArt.ArrowLength / height);
        transform.Position = new Vector3(left + arrow, isBelow ? item.Top + Overlap : item.Bottom - Overlap, 0);
    }
}
