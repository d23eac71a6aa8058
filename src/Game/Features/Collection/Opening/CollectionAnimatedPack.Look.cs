/*
 * Builds the pack's layers and switches them between closed and torn. ShowClosed, called by Enter,
 * sets the art for the given pack and undoes what an earlier opening left behind; Tear, called in
 * the middle of TearOpen, swaps in the torn body, lets the top fly off and fires the bursts. Both
 * work from the art field, so ShowClosed must come first.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

partial class CollectionAnimatedPack
{
    const float PackWidth = 460;
    /// <summary>
    /// The settled pack is 228 units wide: 228 / 460 is about 0.5.
    /// </summary>
    const float OpenScale = 228 / PackWidth;

    /// <summary>From the screen's centre, y up.</summary>
    static readonly Vector2 closedPosition = new(0, 90);

    static readonly Vector2 openPosition = new(0, -498);

    SceneObject light;
    Picture beam;
    Picture body;
    Picture top;
    PackArt art = new(PackWidth, ItemName.pack_brown);

    public IPlaced Body => body;

    protected override void BuildLook()
    {
        light = Object.AddChild("Light");
        Kit.Rays(light, Palette.Glow, 640, 0.6f, 16).Object.Add<UnclippedContent>();
        Kit.Glow(light, 460, edge: 0.3f);
        Particles.Add(light, Effects.PrizeSparkles with { Rate = 5, Distance = (330, 480) }).PlaysWhenShown = true;
        beam = Kit.Picture(this, new PackBeamArt()).CentredAt(0, -580);
        // The beam is a child of the pack, so this cancels the pack's shrinking: at OpenScale the
        // two factors multiply to 1.
        beam.Object.Transform.Scale = new Vector3(1 / OpenScale);
        var risingSparkles = Effects.Twinkling with { Rate = 3, Area = new Vector2(260, 220), Direction = 90, Speed = 60 };
        Particles.Add(beam.Object, risingSparkles).PlaysWhenShown = true;
        body = Kit.Picture(this, art);
        top = Kit.Picture(this, art with { Piece = PackPiece.Top });
    }

    void ShowClosed(ItemName pack)
    {
        body.Art = art = new PackArt(PackWidth, pack);
        top.Art = art with { Piece = PackPiece.Top };
        // Both pieces are requested while the pack is still closed, so that Tear needn't wait for
        // their painting.
        Screen.PaintSoon(top.Art, art with { Piece = PackPiece.Torn });
        // TearOpen shrinks the light to zero, and the shake and tear stretch the body.
        light.Transform.Scale = body.Object.Transform.Scale = Vector3.One;
        top.Object.SetActive(false);
        beam.Object.SetActive(false);
    }

    void Tear()
    {
        body.Art = art with { Piece = PackPiece.Torn };
        body.Object.Transform.Angles = Vector3.Zero;
        beam.Object.SetActive(true);
        (top.Object.Transform.AnchoredPosition, top.Object.Transform.Angles) = (Vector2.Zero, Vector3.Zero);
        top.Object.SetActive(true);
        // This row isn't part of TearOpen's, so the top flies on while the pack already sinks.
        new TweenRow(top)
            .Append(top.SlideTo(new Vector2(1100, 900), 0.5f))
            .Join(top.TurnBy(new Vector3(0, 0, -70), 0.5f))
            .Call(() => top.Object.SetActive(false));

        // The burst stays where the pack was torn while the pack sinks.
        var mouth = Object.Transform.LocalPosition + new Vector3(0, 0.5f * PackWidth, 0);
        // The bursts are added to the parent, at a point half a pack width above the pack's
        // centre. That needs no scaling, since Enter has brought the pack to scale 1.
        Particles.PlayOnce(Object.Parent, Effects.LightRing with { Size = 3.5f }, mouth);
        Particles.PlayOnce(Object.Parent, Effects.Sparkles with { Burst = 18, Speed = (700, 1700), Size = (0.7f, 1.5f) }, mouth);
        // The confetti grows with the pack: five cards would give 70 pieces.
        Particles.PlayOnce(Object.Parent, Effects.ConfettiShot with { Burst = 14 * CollectionPackData.Of(art.Pack).cardCount }, mouth);
    }
}
