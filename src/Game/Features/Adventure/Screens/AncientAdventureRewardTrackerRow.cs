/*
 * Shows one sign's slots, with a light for each tile found, and the amount they pay. The panel
 * sets Type while adding the row, calls Setup when a session starts, and then LightSlot for each
 * reveal.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.AncientAdventure;

/// <summary>How many tiles of one sign are found, and what three of them pay.</summary>
public sealed class AncientAdventureRewardTrackerRow : Component
{
    const float WinScale = 1.15f;
    const float WinSeconds = 0.5f;
    const float IntroSeconds = 0.35f;

    readonly List<Picture> slots = [];
    Label amountText = null!;

    /// <summary>
    /// Must be set before BuildLook, which takes the colour, the slots and the coin pile from it.
    /// </summary>
    public AncientAdventureTileTypes Type { get; set; }

    public void Setup(int amount, int found)
    {
        amountText.Text = Kit.Amount(amount);
        // Repaints each slot, so lights from an earlier session go out. With 2 found, slots 0 and
        // 1 are lit.
        foreach (var (index, slot) in slots.Index())
            slot.Art = new TreasureSlotArt(Type, index < found);
    }

    /// <param name="number">From 1.</param>
    public void LightSlot(int number)
    {
        // Number 1 is slot 0. A number outside the slots is ignored.
        if (slots.ElementAtOrDefault(number - 1) is not { } slot)
            return;

        AudioEnum.AncientContentAppear.Raise();
        slot.Art = new TreasureSlotArt(Type, IsLit: true);
        // A punch that is stopped halfway would leave the slot at an odd size, so the scale is set
        // back.
        slot.Punch(0.5f, 0.3f).OnKill(() => slot.Object.Transform.Scale = Vector3.One);
    }

    public Tween PlayWinHighlight() => Grow(WinSeconds);

    public void PlayIntroGrow(float delay) => Grow(IntroSeconds).After(delay);

    protected override void BuildLook()
    {
        var color = TreasureSigns.ColorOf(Type);
        Kit.Picture(Object, new TreasureRowArt(color)).At(0, 0);
        for (var i = 0; i < AncientAdventureMiniGame.MatchRequired; i++)
            slots.Add(Kit.Picture(Object, new TreasureSlotArt(Type, IsLit: false)).CentredAt(74 + 122 * i, 54));

        // Higher signs get larger piles: rank 2 gives a length of 120 and 3 towers, placed 6
        // higher than rank 0.
        var rank = (int)Type;
        Kit.Picture(Object, new GlyphArt(Glyph.Next, 56, SkiaSharp.SKColors.White.Fade(0.8f), 18)).CentredAt(442, 54);
        Kit.Picture(Object, new CoinPileArt(104 + 8 * rank, rank + 1)).CentredAt(570, 50 - 3 * rank);
        amountText = Kit.Title(Object, size: 78, on: color).At(744, 54, 250);
    }

    /// <summary>
    /// Grows to 1.15 and back, with half of the time for each: a win takes 0.25 + 0.25 seconds.
    /// </summary>
    Tween Grow(float seconds) => new TweenRow(this)
        .Append(this.ScaleTo(WinScale, seconds / 2))
        .Append(this.ScaleTo(1, seconds / 2).With(Ease.InQuad));
}
