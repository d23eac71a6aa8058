/*
 * Try scores the open slots as they stand, then looks for a reverse and after that for a free move
 * that lifts the score by at least LeastGain. BestReverse and BestFreeMove change only copies of
 * the seen slots, which ScoreWith rates at the same search depth, so the gain is due to the
 * booster. Use then taps the booster's button and the board, and judges success by the stock. The
 * lists of slots and of seen slots share their indices, which links a result on paper to the place
 * to tap.
 */
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>Uses a free move or a reverse on a crowded board, if it joins coins of one value.</summary>
/// <param name="tap">Taps a button.</param>
sealed class EarlyHelp(HeadlessGame game, Action<Tappable> tap)
{
    /// <summary>What a booster must add to the board's score to be worth it: about two bundles less.</summary>
    const int LeastGain = 18;

    /// <summary>Moves searched ahead after the booster.</summary>
    const int Depth = 1;

    const float ArmSeconds = 1;
    const float EffectSeconds = 1.5f;

    /// <summary>Where a coin that others cover still shows, in coin radii from its middle towards the rear.</summary>
    const float VisibleEdge = 0.85f;

    /// <returns>False if no booster was used.</returns>
    public bool Try()
    {
        var slots = PlayedGame.OpenSlots;
        var seen = slots.ConvertAll(SeenSlot.Of);
        // With a best score of 40, least is 58. Both searches start from least - 1, here 57, so a
        // score of exactly 58 is enough, and of equal scores the first one found stays.
        var least = Strategy.BestScore(new BoardSnapshot(seen), Depth) + LeastGain;
        // If the reverse finds no target or its stock doesn't fall, the free move still gets its
        // turn, with the board as it was read above.
        return (IsReady(BoosterTypes.REVERSE) && BestReverse(seen, slots, least) is { } reversed && Use(BoosterTypes.REVERSE, () => game.Tap(reversed)))
            || (IsReady(BoosterTypes.FREE_MOVE) && BestFreeMove(seen, slots, least) is var (run, to) && Use(BoosterTypes.FREE_MOVE, () =>
            {
                game.Tap(run);
                game.Advance(ArmSeconds);
                game.Tap(to);
            }));
    }

    static bool IsReady(BoosterTypes type) => BoosterInfo.Of(type) is var booster && booster.IsUnlocked() && booster.GetStock() > 0;

    static VudoSlot? BestReverse(List<SeenSlot> seen, List<VudoSlot> slots, int least)
    {
        var best = (Score: least - 1, Slot: (VudoSlot?)null);
        foreach (var (index, slot) in slots.Index())
        {
            // This must come before the cast to SlotOpened below, which throws for a slot of
            // another type.
            if (ReverseBoosterController.Instance?.CanTarget(slot) != true)
                continue;

            var turned = ReverseBoosterController.GetAllCoins((SlotOpened)slot).Count;
            var coins = seen[index].Coins;
            // Only the last coins, as many as the booster turns, change their order: 4 7 7 9 with
            // three turned becomes 4 9 7 7.
            var score = ScoreWith(seen, (index, [.. coins[..^turned], .. coins[^turned..].Reverse()]));
            best = score > best.Score ? (score, slot) : best;
        }

        return best.Slot;
    }

    /// <summary>Where to tap the run, and the slot that takes it.</summary>
    static (Vector2 Run, VudoSlot To)? BestFreeMove(List<SeenSlot> seen, List<VudoSlot> slots, int least)
    {
        var best = (Score: least - 1, Move: ((Vector2, VudoSlot)?)null);
        foreach (var (from, holder) in seen.Index().Where(static slot => !slot.Item.IsBlocked))
        {
            // Runs of equal coins are taken from the first one above the glass: 3 3 5 5 5 with
            // nothing under glass gives the ranges 0..2 and 2..5.
            for (var (first, next) = (holder.UnderGlass, 0); first < holder.Coins.Length; first = next)
            {
                next = first + 1;
                while (next < holder.Coins.Length && holder.Coins[next] == holder.Coins[first])
                    next++;

                var run = holder.Coins[first..next];
                if (run[0] is { IsFixed: true } or { StaysTogether: true })
                    continue;

                foreach (var (to, target) in seen.Index())
                {
                    // An empty slot fails the list pattern, so a run only goes onto a matching top
                    // coin. It must also fit whole: 8 coins in 10 places leave no room for a run
                    // of 3.
                    if (to == from || target.IsBlocked || target.Color is not null || target.Places - target.Coins.Length < run.Length
                        || target.Coins is not [.., var top] || !top.Matches(run[0]))
                    {
                        continue;
                    }

                    var score = ScoreWith(seen, (from, [.. holder.Coins[..first], .. holder.Coins[next..]]), (to, [.. target.Coins, .. run]));
                    best = score > best.Score ? (score, (PlaceOf(slots[from], next - 1), slots[to])) : best;
                }
            }
        }

        return best.Move;
    }

    static int ScoreWith(List<SeenSlot> seen, params (int Slot, SeenCoin[] Coins)[] changes)
    {
        List<SeenSlot> changed = [.. seen];
        foreach (var (slot, coins) in changes)
            changed[slot] = changed[slot] with { Coins = coins };

        return Strategy.BestScore(new BoardSnapshot(changed), Depth);
    }

    /// <summary>The visible edge of a slot's coin.</summary>
    static Vector2 PlaceOf(VudoSlot slot, int coin)
    {
        var coins = slot.GetAllAttachedCoins();
        var middle = coins[coin].MemberOfSlotPlacePoint!.OnScreen();
        // The last coin is tapped in its middle. Another is tapped on the side away from the next
        // coin, which covers its middle.
        return coin == coins.Count - 1 ? middle
            : middle + VisibleEdge * Vector2.Normalize(middle - coins[coin + 1].MemberOfSlotPlacePoint!.OnScreen()) * CoinHull.Lean * CoinHull.Diameter / 2;
    }

    bool Use(BoosterTypes type, Action aim)
    {
        var booster = BoosterInfo.Of(type);
        var stock = booster.GetStock();
        if (Tappable.Of(game, BoosterMenuUI.Instance!.ButtonOf(type)?.Tile) is not { } button)
            return false;

        tap(button);
        game.Advance(ArmSeconds);
        // If the booster didn't arm, the aiming taps would act on the board as plain taps, so they
        // are left out.
        if (ArmedBoosterController.Armed is not null)
            aim();

        game.Advance(EffectSeconds);
        // A booster that is still armed is put down, or the next tap on the board would go to it.
        if (ArmedBoosterController.Armed is not null)
            game.Key(InputKey.Back);

        return booster.GetStock() < stock;
    }
}
