namespace Quenmarsh.Vellacor.Endless;

/// <summary>One plank in a slot: a wooden block over some places, with the hits that it still takes.</summary>
public sealed class WoodBase : Component
{
    const float CounterRadius = 29;
    const float CounterX = 58;

    WorldPicture block = null!;
    WorldPicture counter = null!;

    /// <summary>The places that it keeps out of play, bottom first.</summary>
    public IReadOnlyList<SlotPlacePoint> Places { get; private set; } = [];

    /// <param name="firstPlace">The lowest covered place, counted in the slot without planks.</param>
    public static WoodBase Add(SlotOpened slot, int firstPlace, IReadOnlyList<SlotPlacePoint> places, int hitsLeft)
    {
        var plank = slot.Object.AddChild("Plank").Add<WoodBase>();
        var art = new WoodBlockArt(places.Count);
        plank.Object.Transform.LocalPosition = BoardPlan.Place(firstPlace + places.Count - 1);
        plank.Places = places;
        (plank.block.Art, plank.block.Offset) = (art, new Vector2(0, art.CentreAboveFrontCoin));
        plank.counter.Offset = new Vector2(CounterX, art.CentreAboveFrontCoin + 2 * SlotPlan.Step);
        plank.ShowHitsLeft(hitsLeft);
        return plank;
    }

    public void ShowHitsLeft(int hitsLeft) => counter.Art = new CounterArt(hitsLeft, StrikesArt.OnWood.Color, CounterRadius);

    public void PlayHit(int hitsLeft)
    {
        ShowHitsLeft(hitsLeft);
        counter.Pulse();
        Particles.PlayOnce(Object.Parent, ElementEffects.Splinters, Object.Transform.LocalPosition).Order = BoardOrder.OverCoins;
        if (hitsLeft == 0)
            this.ScaleTo(0, 0.3f).With(Ease.InBack);
    }

    protected override void BuildLook()
    {
        block = Object.Add<WorldPicture>();
        counter = Object.AddChild("Counter").Add<WorldPicture>(static picture => picture.Order = BoardOrder.CoinBadges);
    }
}
