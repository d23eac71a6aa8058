/*
 * Shows a chest whose art follows Tier and IsOpen. Setting IsOpen swaps the art at once, while
 * Open shakes the chest first and then lets SpringOpen set it, with a beat and sparkles.
 */
namespace UiKit;

/// <summary>A chest that shakes and opens with sparkles.</summary>
public sealed class TreasureChest : Component
{
    const float ShakeSeconds = 0.45f;

    Picture chest = null!;

    public ChestTier Tier
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    public bool IsOpen
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    public Tween Open()
    {
        this.Sound("chest-opens");
        return new TweenRow(this)
            .Append(chest.PunchAngles(new Vector3(0, 0, 6), ShakeSeconds))
            .Call(SpringOpen)
            .UntilTap();
    }

    protected override void BuildLook()
    {
        chest = Kit.Picture(Object, new ChestArt(Object.Transform.Height, Tier));
        // Applies an IsOpen that was set before the picture existed, since the art above is
        // created without it.
        Refresh();
    }

    void SpringOpen()
    {
        IsOpen = true;
        chest.Beat(1.18f);
        Particles.PlayOnce(Object, Effects.Sparkles);
    }

    void Refresh()
    {
        if (chest is not null)
            chest.Art = new ChestArt(Object.Transform.Height, Tier, IsOpen);
    }
}
