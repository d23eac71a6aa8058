/*
 * Builds the track, fill, marker and label once, then keeps them in step with the bar. Refresh
 * renews the art and sizes for a new height or colour and ends in PlaceFill. A new Share calls
 * PlaceFill alone, so animating it creates no new art.
 */
namespace UiKit;

partial class ProgressBar
{
    Picture track;
    Picture fill;
    Picture marker;
    Label label;

    /// <summary>Uses a dark track, for bars on the backdrop.</summary>
    public bool OnBackdrop { get; set; }

    /// <summary>An icon that follows the end of the fill.</summary>
    public Sign? Marker { get; set; }

    protected override void BuildLook()
    {
        track = Object.Add<Picture>(picture => picture.CatchesTouches = false);
        fill = Kit.Picture(Object, new FillArt(34, Color));
        marker = Kit.Picture(Object, new FillArt(34, Color));
        label = Kit.Number(Object, on: Palette.Ink);
        Refresh();
    }

    /// <summary>
    /// OnBackdrop and Marker don't call this themselves; a later change to them shows at the next
    /// Refresh.
    /// </summary>
    void Refresh()
    {
        if (label is null)
            return;

        var height = Object.Transform.Height;
        track.Art = OnBackdrop ? new PillArt(height, Palette.Pill) : new BarArt(height);
        fill.Art = new FillArt(height, Color);
        label.FontSize = 0.62f * height;
        marker.Object.SetActive(Marker is not null);
        marker.Art = Marker?.At(1.82f * height, Color);
        marker.Object.Transform.Size = new Vector2(1.82f * height);
        marker.Object.Transform.Angles = new Vector3(0, 0, -45);
        PlaceFill();
    }

    void PlaceFill()
    {
        if (label is null)
            return;

        var (width, height) = (Object.Transform.Width, Object.Transform.Height);
        // The cast holds because fill is only ever given a FillArt.
        var length = ((FillArt)fill.Art!).Length(width, Share);
        fill.At(FillArt.Inset, FillArt.Inset, length, height - 2 * FillArt.Inset);
        fill.Object.SetActive(Share > 0);
        // Follows Share even at 0, where the fill is hidden but the marker stays, centred 4 left
        // of the bar's edge.
        marker.CentredAt((width - 2 * FillArt.Inset) * Share - 4, height / 2 - 1);
    }
}
