/*
 * Builds the layers of an opening card and dresses them for the card that was drawn. BuildLook
 * stacks the light, the back, the front with its face and duplicate chip, and the star that flies
 * off; Setup calls ShowCard to fill them from a drop, so one object can serve several drops. Shine
 * runs in the middle of a new card's flip. The light may hang outside the card's object, so it is
 * placed and hidden separately.
 */
namespace Quenmarsh.Collection;

partial class CollectionAnimatedCard
{
    public const float Width = 298;
    public const float Height = Width * CardShapedArt.GridHeight / CardShapedArt.GridWidth;

    static readonly ParticleEffect poof = Effects.Sparkles with { Distance = 150, Speed = (420, 900) };
    static readonly ParticleEffect twinkling = Effects.Twinkling with { Rate = 1.5f, Area = new Vector2(Width + 40, Height + 40) };

    SceneObject light;
    Picture goldRays;
    Picture halo;
    Picture back;
    SceneObject front;
    CollectionCardItem face;
    Picture duplicateChip;
    Label duplicateAmount;
    Particles newSparkles;
    SceneObject flyingStar;
    Label flyingAmount;

    /// <summary>The glows of all cards lie in one layer, so that none covers a neighbour.</summary>
    public SceneObject? LightLayer { get; set; }

    protected override void BuildLook()
    {
        // LightLayer has to be set before this runs. Without it the light becomes the card's own
        // first child and lies under its back and front.
        light = (LightLayer ?? Object).AddChild("Light");
        goldRays = Kit.Rays(light, Palette.Gold, 420, 0.8f);
        halo = Kit.Picture(light, new CardHaloArt(IsGold: false));
        light.SetActive(false);

        back = Kit.Picture(this, new CardBackArt(Width, IsGold: false));
        front = Object.AddChild("Front");
        face = CollectionCardItem.Add(front, Width);
        duplicateChip = Kit.Picture(front, new StarChipArt()).CentredAt(0, Height / 2 + 24);
        duplicateAmount = Kit.Title(duplicateChip, size: 44, on: Palette.Blue).At(54, 29, 88);
        newSparkles = Particles.Add(front, twinkling);

        // The star hangs on the card and not on the front, because the claim shrinks the front to
        // zero before the star appears.
        flyingStar = Object.AddChild("Star");
        Particles.Add(flyingStar, Effects.Trail).PlaysWhenShown = true;
        Kit.Glow(flyingStar, 130);
        Kit.Picture(flyingStar, new StarArt(150));
        flyingAmount = Kit.Title(flyingStar, size: 64, on: Palette.Blue).At(0, 110);
    }

    /// <summary>
    /// A light in the shared layer is no child of this card, so hiding the card alone would leave
    /// it glowing.
    /// </summary>
    protected override void WhenInactive() => light.SetActive(false);

    void ShowCard(CardDropResult result, CollectionSetData set)
    {
        var isGold = result.CardInfo.isGold;
        face.Setup(set, result.CardInfo, isUnlocked: true, result.IsNew);
        // The back is gold as well, so a gold card can be told before it turns.
        back.Art = new CardBackArt(Width, isGold);
        halo.Art = new CardHaloArt(isGold);
        goldRays.Object.SetActive(isGold);
        duplicateChip.Object.SetActive(!result.IsNew);
        duplicateAmount.Text = flyingAmount.Text = $"+{result.EarnedStars}";
    }

    void Shine()
    {
        (light.Transform.Position, light.Transform.Angles) = (Object.Transform.Position, Object.Transform.Angles);
        // Claiming a new card shrinks the light to zero, so its scale is set afresh before it
        // grows.
        light.Transform.Scale = new Vector3(0.7f);
        light.SetActive(true);
        light.ScaleTo(1, HalfFlipSeconds).With(Ease.OutBack);
        newSparkles.Play();
        Particles.PlayOnce(Object, poof);
        if (Result.CardInfo.isGold)
            Particles.PlayOnce(Object, Effects.ConfettiShot with { Burst = 40, Direction = (0, 360), Speed = (500, 1600) });
    }
}
