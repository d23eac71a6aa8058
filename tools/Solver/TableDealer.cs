/*
 * Builds a table as strings with one character per coin. Deal picks the coins, splits them into
 * groups, shuffles these, pours them into slots and then turns some groups into special ones. Each
 * stage draws from the same random source, and an unsuitable result gives null instead of being
 * repaired, so a caller needs to try again.
 */
using UiKit;

namespace Solver;

/// <summary>Deals a random table for a recipe. It may have no solution.</summary>
public sealed class TableDealer(Recipe recipe, RandomSource random)
{
    const int HighestNumber = 14;
    const int SmallTableSlots = 2 * BoardPlan.Columns;
    const int MaxRainbowCoins = 3;

    /// <returns>Null if the coins don't fit or a special group found no place.</returns>
    public Position? Deal()
    {
        // The lower bound keeps the smallest spare number at 1 or more: with 4 numbers and 2
        // spares the target is at least 7, and the spares are then 1 and 2.
        var target = recipe.IsTarget ? random.Range(recipe.Numbers + recipe.Spare + 1, HighestNumber + 1) : 0;
        var groups = Shuffle(CoinCounts(target).SelectMany(coins => Split(coins.Number, coins.Count)));
        // Without a target this is negative, so it rules out no number.
        var needed = target - recipe.Numbers;
        var locked = Shuffle(groups.Select(static group => group[0].Number).Distinct().Where(number => number >= needed))
            .Take(recipe.Specials.Count(static kind => kind == CoinKind.Lock)).ToList();
        foreach (var number in locked)
            groups.Insert(random.Range(0, groups.Count), $"{Coin.Of(CoinKind.Key, number)}");

        var slots = Pour(string.Concat(groups));
        // The length checks must come first, because TryMakeSpecial picks a coin from each slot it
        // tries. Locks precede the other kinds, which could otherwise use up the groups that the
        // keys are for.
        if (slots.Exists(static slot => slot.Length is 0 or > SlotPlan.Places || slot[^1].Kind == CoinKind.Key || Coin.Groups(slot).Count() == 1)
            || !locked.TrueForAll(number => TryMakeSpecial(slots, CoinKind.Lock, candidate => candidate == number))
            || !recipe.Specials.TrueForAll(kind => kind == CoinKind.Lock || TryMakeSpecial(slots, kind, number => number >= LowestFor(kind))))
            return null;

        var open = slots.Count + recipe.EmptySlots;
        var closed = (open > SmallTableSlots ? TableController.MostSlots : SmallTableSlots) - open;
        // An empty string is an open slot without coins, null a closed one.
        return new([.. slots, .. Enumerable.Repeat("", recipe.EmptySlots), .. new string?[closed]], target, Fuse: 0);

        // Rainbow coins taken from a lower number would let the player skip the merges below the target.
        int LowestFor(CoinKind kind) => kind == CoinKind.Rainbow ? target - 1 : needed;
    }

    /// <summary>On the way to a target only the lowest number has ten coins; each of the others gets its last two from a merge.</summary>
    IEnumerable<(int Number, int Count)> CoinCounts(int target)
    {
        if (target == 0)
            return Shuffle(Enumerable.Range(1, HighestNumber)).Take(recipe.Numbers).Select(static number => (number, SlotPlan.Places));

        // Target 9 with 3 numbers gives ten coins of 6 and eight each of 7 and 8; 2 spares add
        // four to seven each of 4 and 5.
        var lowest = target - recipe.Numbers;
        return Enumerable.Range(lowest, recipe.Numbers).Select(number => (number, SlotPlan.Places - (number == lowest ? 0 : 2)))
            .Concat(Enumerable.Range(lowest - recipe.Spare, recipe.Spare).Select(number => (number, random.Range(4, 8))));
    }

    IEnumerable<string> Split(int number, int count)
    {
        for (int size; count > 0; count -= size)
        {
            // The last piece takes what remains and can be a single coin.
            size = Math.Min(count, random.Range(2, recipe.MaxGroup + 1));
            yield return new string(Coin.Of(CoinKind.Plain, number), size);
        }
    }

    /// <summary>Fills the slots about evenly, cutting at a group's end if one is near.</summary>
    List<string> Pour(string coins)
    {
        List<string> slots = [];
        for (var left = recipe.FilledSlots; left > 0; left--)
        {
            // At least as many coins as the later slots can't hold: 38 coins for 5 slots allow
            // cuts from 6 to 9, with 7 as the fallback. The last slot takes the whole rest, so a
            // surplus shows there and Deal rejects it.
            var fewest = Math.Max(coins.Length - (left - 1) * SlotPlan.Places, coins.Length / left - 1);
            var most = Math.Max(fewest, Math.Min(SlotPlan.Places, coins.Length / left + 2));
            var count = left == 1 ? coins.Length : Shuffle(Enumerable.Range(fewest, most - fewest + 1))
                .FirstOrDefault(cut => cut > 0 && cut < coins.Length && coins[cut] != coins[cut - 1], coins.Length / left);
            slots.Add(coins[..count]);
            coins = coins[count..];
        }

        return slots;
    }

    bool TryMakeSpecial(List<string> slots, CoinKind kind, Predicate<int> allowsNumber)
    {
        foreach (var index in Shuffle(Enumerable.Range(0, slots.Count)))
        {
            var slot = slots[index];
            var end = random.Range(0, slot.Length);
            // The whole run of equal coins around a random one is changed, even if it came from
            // several pieces.
            var (coin, start) = (slot[end], Coin.GroupStart(slot, end));
            while (end + 1 < slot.Length && slot[end + 1] == coin)
                end++;

            var (count, special) = (end + 1 - start, Coin.Of(kind, kind == CoinKind.Rainbow ? 0 : coin.Number));
            var fits = kind switch
            {
                CoinKind.Hidden => end < slot.Length - 1,
                CoinKind.Rainbow => count <= MaxRainbowCoins && !slot.Contains(special),
                _ => count > 1 && !slots.Exists(other => other.Contains(special)),
            };
            // Only one run per slot is tried, so false doesn't prove that no place exists.
            if (!fits || coin.Kind != CoinKind.Plain || !allowsNumber(coin.Number))
                continue;

            slots[index] = slot[..start] + new string(special, count) + slot[(end + 1)..];
            return true;
        }

        return false;
    }

    List<T> Shuffle<T>(IEnumerable<T> items) => [.. items.OrderBy(_ => random.Value())];
}
