/*
 * Builds the pill and its heart label, then divides count, time and ∞ between them.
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
        pill = Kit.Resource(Object, Cabinet.Icon.Heart, width: size.X, height: size.Y);
        onHeart = Kit.Number(pill.Icon, size: 0.5f * size.Y, on: Palette.Red.Dark(0.5f));
        Dress();
    }

    void Dress()
    {
        // BuildLook assigns onHeart last, so once it is set, pill exists too.
        if (onHeart is null)
            return;

        pill.Text = TellsTime || IsEndless ? Time : Count;
        // Endless comes first; the count then appears nowhere.
        onHeart.Text = IsEndless ? Endless : TellsTime ? Count : "";
    }
}
