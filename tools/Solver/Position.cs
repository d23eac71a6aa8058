using UiKit;

namespace Solver;

/// <summary>
/// A challenge table between two moves, with the game's rules for moves and special coins. Full slots clear or merge at once.
/// A bomb must be cleared before it explodes, since no level can be won after it has destroyed coins.
/// </summary>
/// <param name="Slots">Null for a slot that is closed or was cleared.</param>
/// <param name="Target">The coin number to make; 0 if the table must be cleared.</param>
/// <param name="Fuse">Moves until the bomb explodes; 0 without a bomb.</param>
public sealed record Position(string?[] Slots, int Target, int Fuse)
{
    const int Places = SlotPlan.Places;
    const int CoinsPerMerge = 2;

    /// <summary>The move that led here needs a press of the merge button.</summary>
    public bool HasMerged { get; private init; }

    public bool IsWon => Array.TrueForAll(Slots, string.IsNullOrEmpty) || (Target > 0 && Slots.Any(slot => slot is [var coin, ..] && coin == Target));

    /// <summary>Equal for positions that differ only in the order of their slots.</summary>
    public string Key => $"{Fuse}|{string.Join('\uFFFF', Slots.OfType<string>().Order(StringComparer.Ordinal))}";

    /// <summary>Every allowed move, except for those that only change the order of the slots.</summary>
    public IEnumerable<(int From, int To, Position Result)> Moves()
    {
        var firstEmpty = Array.IndexOf(Slots, "");
        for (var from = 0; from < Slots.Length; from++)
        {
            if (Slots[from] is not [.., { Kind: not CoinKind.Lock } top] source)
                continue;

            var bundle = source.Length - Coin.GroupStart(source, source.Length - 1);
            for (var to = 0; to < Slots.Length; to++)
            {
                if (to == from || Slots[to] is not { } target || (target == "" && (to != firstEmpty || bundle == source.Length)))
                    continue;
                if (Takes(target, top, bundle) && Move(from, to, Math.Min(bundle, Places - target.Length)) is { } result)
                    yield return (from, to, result);
            }
        }
    }

    static bool Takes(string target, char coin, int count) =>
        Places - target.Length >= (coin.Kind is CoinKind.Tied or CoinKind.Bomb ? count : 1)
        && (target == "" || coin.Kind == CoinKind.Rainbow || target[^1].Kind == CoinKind.Rainbow || target[^1].Number == coin.Number);

    /// <summary>Rainbow coins take the number of the coins that they land on, or that land above them.</summary>
    static string Land(string target, char coin, int count)
    {
        if (coin.Kind == CoinKind.Rainbow)
            return target + new string(target is [.., { Kind: not (CoinKind.Rainbow or CoinKind.Lock) } below] ? below.AsPlain : coin, count);

        var slot = target + new string(coin, count);
        var start = Coin.GroupStart(slot, slot.Length - 1);
        return start > 0 && slot[start - 1].Kind == CoinKind.Rainbow ? ToPlain(slot, start - 1, coin) : slot;
    }

    /// <summary>Turns the group that ends at a place into plain coins with the number of another coin.</summary>
    static string ToPlain(string slot, int place, char like)
    {
        var start = Coin.GroupStart(slot, place);
        return slot[..start] + new string(like.AsPlain, place + 1 - start) + slot[(place + 1)..];
    }

    /// <summary>Uncovered keys open their locks, and an uncovered hidden group shows itself.</summary>
    static void Uncover(string?[] slots, int index)
    {
        while (slots[index] is [.., { Kind: CoinKind.Key } key])
        {
            slots[index] = slots[index]![..^1];
            for (var other = 0; other < slots.Length; other++)
                slots[other] = slots[other]?.Replace(Coin.Of(CoinKind.Lock, key.Number), key.AsPlain);
        }

        if (slots[index] is [.., { Kind: CoinKind.Hidden } hidden] slot)
            slots[index] = ToPlain(slot, slot.Length - 1, hidden);
    }

    static bool IsFull(string? slot) =>
        slot?.Length == Places && slot.All(coin => coin.Number == slot[0].Number && coin.Kind is CoinKind.Plain or CoinKind.Tied or CoinKind.Bomb);

    /// <returns>Null if the bomb explodes.</returns>
    Position? Move(int from, int to, int count)
    {
        var slots = (string?[])Slots.Clone();
        slots[to] = Land(slots[to]!, slots[from]![^1], count);
        slots[from] = slots[from]![..^count];
        Uncover(slots, from);

        var hasMerged = false;
        for (int full; (full = Array.FindIndex(slots, IsFull)) >= 0; hasMerged = Target > 0)
            slots[full] = Target > 0 ? new string(Coin.Of(CoinKind.Plain, slots[full]![0].Number + 1), CoinsPerMerge) : null;

        // In a target level the bomb ticks before the merge button can be pressed.
        var hasBomb = Fuse > 0 && slots.Any(static slot => slot?.Any(static coin => coin.Kind == CoinKind.Bomb) == true);
        return Fuse == 1 && (hasBomb || Target > 0) ? null : new(slots, Target, hasBomb ? Fuse - 1 : 0) { HasMerged = hasMerged };
    }
}
