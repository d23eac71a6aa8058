/*
 * Plays scripted coin moves for the tutorials. The stacks list the coin pictures of each slot from
 * the first place to the top one, and each action keeps them in step with what is on screen,
 * because the next action computes its positions from them. Move, Refuse and Merge start
 * sequences, and a tutorial yields each of them before it begins the next. The look must be built
 * first, since coins, covers and the hand come from there.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>A board of three slots with a hand, on which the element tutorials play their moves. It has no rules of its own.</summary>
public sealed partial class ElementDemo : Component
{
    const float HandMoveSeconds = 0.45f;
    const float PressSeconds = 0.1f;
    const float LiftHeight = 26;
    const float SlideSeconds = 0.35f;
    const float PauseSeconds = 0.7f;

    readonly List<Picture>[] stacks = [[], [], []];

    /// <summary>Removes all coins and covers.</summary>
    public void Clear()
    {
        // Sequences stop first, or a running move would go on working with destroyed coins and
        // fill the stacks again.
        this.StopSequences();
        // The children are copied to a list because destroying them can change the collections
        // being read.
        foreach (var child in coins.Children.Concat(covers.Children).ToList())
            child.Destroy();

        foreach (var stack in stacks)
            stack.Clear();

        // A slide still running would pull the hand away from its resting place again.
        Tweens.KillOf(hand);
        hand.Object.Transform.AnchoredPosition = HandAt(handRest);
    }

    public void AddCoins(int slot, int value, int count, CoinKind kind = CoinKind.Plain)
    {
        for (var i = 0; i < count; i++)
        {
            var coin = Kit.Picture(coins, new StandingCoinArt(value, Front: true, kind));
            // The count before adding is the next free place, so new coins go on top of those
            // already there.
            coin.Object.Transform.AnchoredPosition = CoinAt(slot, stacks[slot].Count);
            stacks[slot].Add(coin);
        }
    }

    /// <summary>Lays a slot-sized picture over a slot.</summary>
    /// <param name="underNextCoins">Coins that are added later lie on top of it.</param>
    public Picture AddCover(int slot, Art art, bool underNextCoins = false) =>
        Kit.Picture(underNextCoins ? coins : covers, art).At(SlotLeft(slot), Margin);

    /// <summary>Adds a small picture at a point of a slot, counted from the slot's upper left corner.</summary>
    public Picture AddBadge(int slot, Art art, float x, float y) => Kit.Picture(covers, art).CentredAt(SlotLeft(slot) + x, Margin + y);

    /// <summary>Changes every coin of one kind in a slot.</summary>
    /// <param name="value">Null keeps each coin's value.</param>
    public void Turn(int slot, CoinKind from, CoinKind to = CoinKind.Plain, int? value = null)
    {
        foreach (var coin in stacks[slot])
        {
            // Coins of another kind are skipped, so a repeated call changes only coins that still
            // have, or have newly brought, the old kind.
            if (coin.Art is not StandingCoinArt art || art.Kind != from)
                continue;

            coin.Art = art with { Kind = to, Value = value ?? art.Value };
            coin.Beat(1.15f);
        }
    }

    /// <summary>
    /// The burst hangs under the covers layer, so Clear removes it too.
    /// </summary>
    public void Burst(int slot, ParticleEffect effect) =>
        Particles.PlayOnce(covers.AddChild("Burst").CentredAt(SlotLeft(slot) + SlotPlan.Width / 2, Margin + SlotPlan.Height / 3), effect);

    /// <summary>Breaks a cover with a burst.</summary>
    public void Break(int slot, ParticleEffect effect, params ReadOnlySpan<Picture> pieces)
    {
        Burst(slot, effect);
        foreach (var piece in pieces)
            piece.FadeTo(0, 0.18f);
    }

    public Sequence Move(int from, int to, int count) => StartSequence(Moving(from, to, count));

    /// <summary>Tries a move that the target refuses.</summary>
    public Sequence Refuse(int from, int to, int count) => StartSequence(Refusing(from, to, count));

    /// <summary>Presses MERGE; the slot's coins become two of the next value.</summary>
    public Sequence Merge(int slot) => StartSequence(Merging(slot));

    public Tween Rest() => hand.SlideTo(HandAt(handRest), HandMoveSeconds).After(PauseSeconds);

    /// <summary>
    /// Taps the source, lifts the coins, taps the target and slides them over. With 0.7 s of pause,
    /// two taps of 0.65 s and a slide of 0.35 s, it lasts about 2.35 s.
    /// </summary>
    IEnumerator<Wait> Moving(int from, int to, int count)
    {
        yield return PauseSeconds;
        yield return Tap(SlotMiddle(from));
        var bundle = Lift(from, count);
        yield return Tap(SlotMiddle(to));

        stacks[from].RemoveAll(bundle.Contains);
        foreach (var coin in bundle)
        {
            // Draws the moving coin over those already in the target slot.
            coin.Object.SetAsLastSibling();
            // The place is read before the coin is added, so two coins that go to a slot of three
            // take places 3 and 4.
            coin.SlideTo(CoinAt(to, stacks[to].Count), SlideSeconds).With(Ease.InOutSine);
            stacks[to].Add(coin);
        }

        // Holds the sequence until the coins have arrived; otherwise the caller's next step would
        // start while they slide.
        yield return SlideSeconds;
    }

    /// <summary>
    /// Leaves the stacks alone, as the coins never change slots. That is why their old places can
    /// still be looked up for the way back.
    /// </summary>
    IEnumerator<Wait> Refusing(int from, int to, int count)
    {
        yield return PauseSeconds;
        yield return Tap(SlotMiddle(from));
        var bundle = Lift(from, count);
        yield return Tap(SlotMiddle(to));

        var cross = Kit.Picture(covers, new CounterArt("X", Palette.Red, 52)).CentredAt(SlotMiddle(to).X, Margin + 110);
        cross.Pop();
        bundle.ForEach(static coin => coin.Color = new SKColor(255, 150, 150));
        yield return PauseSeconds;

        cross.Object.Destroy();
        foreach (var coin in bundle)
        {
            coin.Color = SKColors.White;
            // This short slide isn't waited for. A following Move or Refuse begins with a longer
            // pause, so the coins are down before they are lifted again.
            coin.SlideTo(CoinAt(from, stacks[from].IndexOf(coin)), PressSeconds);
        }
    }

    /// <summary>
    /// Needs at least one coin in the slot. The count isn't checked, so the script must bring a
    /// full set: ten 1s become two 2s, but so would three.
    /// </summary>
    IEnumerator<Wait> Merging(int slot)
    {
        var ring = AddCover(slot, new CompletedRingArt());
        yield return Tap(mergeButtonMiddle);
        mergeButton.Beat();
        ring.Object.Destroy();
        // Read before the stack is cleared, from the first coin, which stands for the value of
        // all.
        var value = ((StandingCoinArt)stacks[slot][0].Art!).Value;
        stacks[slot].ForEach(coin => coin.SlideTo(CoinAt(slot, 0), SlideSeconds).With(Ease.InQuad));
        yield return SlideSeconds;

        // Only after the coins have slid together are they destroyed and the stack emptied, so
        // that AddCoins starts again from place 0.
        stacks[slot].ForEach(static coin => coin.Object.Destroy());
        stacks[slot].Clear();
        AddCoins(slot, value + 1, 2);
        stacks[slot].ForEach(static coin => coin.Pop());
        Burst(slot, Effects.Sparkles);
    }

    List<Picture> Lift(int slot, int count)
    {
        // The range is a new list of the top coins, so Moving can remove them from the stack
        // without emptying the bundle. A count larger than the stack throws.
        var bundle = stacks[slot][^count..];
        foreach (var coin in bundle)
            coin.SlideTo(CoinAt(slot, stacks[slot].IndexOf(coin)) + new Vector2(0, LiftHeight), PressSeconds);

        return bundle;
    }

    /// <summary>
    /// Slides the hand to the point, then shrinks and restores it as a press: 0.45 + 0.1 + 0.1 =
    /// 0.65 s.
    /// </summary>
    TweenRow Tap(Vector2 point) => new TweenRow(hand)
        .Append(hand.SlideTo(HandAt(point), HandMoveSeconds).With(Ease.InOutSine))
        .Append(hand.ScaleTo(0.82f, PressSeconds))
        .Append(hand.ScaleTo(1, PressSeconds));
}
