/*
 * Builds the pill and decides which of its two labels shows the count, the time or the endless
 * sign.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class HeartPill
{
    const string Endless = "∞";

    ResourcePill pill;
    Label onHeart;

    protected override void BuildLook()
    {
        var size = Object.Transform.Size;
        pill = Kit.Resource(Object, UiKit.Icon.Heart, width: size.X, height: size.Y);
        onHeart = Kit.Number(pill.Icon, size: 0.5f * size.Y, on: Palette.Red.Dark(0.5f));
        Refresh();
    }

    void Refresh()
    {
        // Setters may run before the look exists; their values are kept and shown by the Refresh
        // that ends BuildLook.
        if (onHeart is null)
            return;

        pill.Text = ShowsTimer || IsEndless ? Time : Count;
        onHeart.Text = IsEndless ? Endless : ShowsTimer ? Count : "";
    }
}
