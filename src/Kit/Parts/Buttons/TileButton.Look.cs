/*
 * Adds a count badge, a plus and a lock layer to the standard button. Each setter of this class
 * calls ShowContent, which picks the open or the locked look and passes it on through the
 * inherited BodyArt, SignLength and Sign, whose setters repaint the button.
 */
namespace UiKit;

partial class TileButton
{
    static readonly SKColor lockedText = SKColor.Parse("#4E6675");

    CountBadge badge;
    Picture plus;
    SceneObject closed;
    Label level;

    protected override void BuildLook()
    {
        base.BuildLook();
        var (width, height) = (Object.Transform.Width, Object.Transform.Height);
        badge = Kit.Badge(Body, height: 44).CentredAt(width - 20, height - 26);
        plus = Kit.Picture(Body, new PlusArt(50)).CentredAt(width - 20, height - 26);

        closed = Face.AddChild("Closed");
        closed.At(0, 0, width, height);
        Kit.Picture(closed, new IconArt(Icon.Lock, 0.54f * height)).CentredAt(width / 2, 0.4f * height);
        level = Kit.Number(closed, size: 30, on: lockedText).At(width / 2, 0.79f * height, width - 16);
        ShowContent();
    }

    void ShowContent()
    {
        if (closed is null)
            return;

        var side = Object.Transform.Height;
        var isOpen = LockedUntil == "";
        // Replaces whatever BodyArt or Color was set from outside, on each change of content,
        // count or lock.
        BodyArt = isOpen ? ButtonArt.Booster(side) : ButtonArt.LockedBooster(side);
        SignLength = 0.66f * side;
        Sign = isOpen ? Content : null;
        level.Text = LockedUntil;
        closed.SetActive(!isOpen);
        badge.Count = isOpen ? Count : 0;
        // Badge and plus share one spot, so the plus needs a count of exactly 0 on an unlocked
        // tile.
        plus.Object.SetActive(isOpen && Count == 0 && SellsMore);
    }
}
