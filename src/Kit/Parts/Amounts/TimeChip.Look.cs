/*
 * Builds a pill with a clock and a left-aligned time, then fits its width to the text on each
 * Refresh.
 */
namespace UiKit;

partial class TimeChip
{
    Picture pill;
    Label label;

    protected override void BuildLook()
    {
        // Clock and label are sized only here, so the height must be set beforehand.
        var height = Object.Transform.Height;
        pill = Object.Add<Picture>(picture => picture.CatchesTouches = false);
        Kit.Picture(Object, new IconArt(Icon.AlarmClock, 1.08f * height)).CentredAt(0.52f * height, height / 2 + 1);
        label = Kit.Number(Object, size: 0.6f * height).Aligned(TextAlign.Left).At(1.18f * height, height / 2 + 0.5f);
        Refresh();
    }

    void Refresh()
    {
        if (label is null)
            return;

        var height = Object.Transform.Height;
        pill.Art = new ChipArt(height, IsUrgent ? Palette.Red : Color);
        label.Text = Text;
        // Measured after the text is set; leaves 0.37 heights free on the right.
        Object.Transform.Width = label.PreferredSize.X + 1.55f * height;
    }
}
