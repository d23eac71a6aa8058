/*
 * Builds the layers of one box and keeps them in fields, which the rest of the class swaps, moves
 * and hides as the box is filled, closed and opened.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.LoginReward;

partial class LoginRewardItem
{
    const float FootX = GiftCabinetArt.CellSide / 2;
    const float FootY = 246;
    const float IconLength = 122;
    const float PreviewLength = 90;
    const float OpenLidAngle = 24;
    const float OpenLidScale = 0.9f;

    Button button;
    Picture lid;
    Picture box;
    Picture light;
    Picture icon;
    Picture preview;
    Picture shade;
    Label amount;
    SceneObject rewardGroup;
    Particles sparkles;

    /// <summary>
    /// The lid and the amount take the colour only in BuildLook. A later change would reach just
    /// the box, whose art ResetState and Open make anew.
    /// </summary>
    public SKColor Color { get; set; }

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(GiftCabinetArt.CellSide);
        Object.Add<TouchArea>();
        button = Object.Add<Button>(button => button.Clicked = () => Clicked?.Invoke(this));
        light = Kit.Rays(Object, Palette.Glow, 190, 0.8f).CentredAt(FootX, 110);
        lid = Kit.Picture(Object, new GiftLidArt(Color)).CentredAt(FootX, FootY + GiftLidArt.CentreAboveFoot);
        box = Kit.Picture(Object, new GiftBoxArt(Color)).CentredAt(FootX, FootY - GiftBoxArt.Foot.Y / 2);

        // Holds glow, icon and amount together, so that one call shows, pops or hides them all.
        rewardGroup = Object.AddChild("Reward");
        rewardGroup.Transform.Fill();
        Kit.Glow(rewardGroup, 92, Palette.Glow.Fade(0.7f)).CentredAt(FootX + 14, 80);
        icon = Kit.Picture(rewardGroup, new IconArt(Icon.Gift, IconLength)).CentredAt(FootX + 14, 82);
        amount = Kit.Title(rewardGroup, size: 50, on: Color).At(FootX, 188, 170);

        // Lies outside the reward group, so it can show on a closed box. ResetState leaves it as
        // it is.
        preview = Kit.Picture(Object, new IconArt(Icon.Gift, PreviewLength)).CentredAt(FootX, 190);
        preview.Object.SetActive(false);
        sparkles = Particles.Add(Object, Effects.Sparkles);
        shade = Kit.Picture(Object, new CellShadeArt()).At(0, 0);
    }
}
