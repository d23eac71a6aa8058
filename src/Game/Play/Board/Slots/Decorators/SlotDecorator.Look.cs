/*
 * Builds the child objects that the slot's effect methods switch on and off: the light behind, the
 * ring with its sparkles, and the tutorial hand. All start hidden; OnPlayMergeableParticle returns
 * early while the light is active, so a visible light would keep the ring from starting.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class SlotDecorator
{
    static readonly ParticleEffect flash = new(new GlowArt(110, SKColors.White, 0.5f)) { Burst = 1, Life = 0.08f };

    static readonly CompletedGlowArt glow = new();

    SceneObject light;
    CompletedRing ring;
    TutorialHand hand;

    protected override void BuildLook()
    {
        var behind = WorldPicture.Add(Object, glow, name: "Light");
        behind.Order = BoardOrder.Light;
        light = behind.Object;
        light.SetActive(false);

        // At the slot's foot, before all of its coins.
        var before = Object.AddChild("Ring");
        before.Transform.LocalPosition = Camera.Area(0, SlotPlan.Height / 2);
        before.SetActive(false);
        ring = before.Add<CompletedRing>();
        // The sparkles are a child of the ring's object and play when shown, so activating the
        // ring starts them too.
        var sparkles = Particles.Add(before, Effects.Twinkling with { Rate = 2.5f }, name: "Sparkles");
        (sparkles.PlaysWhenShown, sparkles.Offset) = (true, new Vector2(0, SlotPlan.Height / 2));

        hand = Object.AddChild("Tutorial hand").Add<TutorialHand>();
        hand.Object.SetActive(false);
    }

    protected override void WhenStarted() =>
        Screen.PaintSoon([glow, .. CompletedRing.Arts, .. flash.Pieces, .. Effects.LightRing.Pieces, .. Effects.Sparkles.Pieces]);
}
