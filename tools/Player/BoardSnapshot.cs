namespace Player;

/// <summary>A copy of the open slots, used to search for moves.</summary>
sealed class BoardSnapshot
{
    const int Places = SlotPlan.Places;

    // Score weights: reward full stacks and empty slots, penalise each bundle and each coin that keeps a glass pane from breaking.
    const int FullStack = 15;
    const int Empty = 6;
    const int Bundle = -10;
    const int CoinBeforeGlass = -4;

    const int MaxDealtPerSlot = 4;

    readonly IReadOnlyList<SeenSlot> slots;
    readonly SeenCoin[] coins;
    readonly int[] counts;

    public BoardSnapshot(IReadOnlyList<SeenSlot> slots)
    {
        this.slots = slots;
        coins = new SeenCoin[slots.Count * Places];
        counts = new int[slots.Count];
        for (var slot = 0; slot < slots.Count; slot++)
        {
            foreach (var coin in slots[slot].Coins)
                coins[slot * Places + counts[slot]++] = coin;
        }
    }

    public int Slots => counts.Length;

    /// <summary>The next deal may fill it.</summary>
    public bool IsCrowded => Room < Slots * MaxDealtPerSlot;

    /// <summary>The next deal will fill it.</summary>
    public bool IsNearlyFull => Room < Slots * MaxDealtPerSlot / 2;

    /// <summary>Places where a coin can be put now: none in a blocked slot, nor on a coin that takes no other.</summary>
    public int Room => Enumerable.Range(0, Slots).Where(slot => !slots[slot].IsBlocked && (IsEmpty(slot) || !Top(slot).IsFixed)).Sum(RoomOn);

    public bool IsEmpty(int slot) => counts[slot] == 0;

    public int RoomOn(int slot) => slots[slot].Places - counts[slot];

    /// <summary>True if the slot is empty or holds a single value.</summary>
    public bool IsUniform(int slot) => TopBundle(slot) == counts[slot];

    public bool CanMove(int from, int to)
    {
        if (from == to || counts[from] == 0 || RoomOn(to) == 0 || slots[from].IsBlocked || slots[to].IsBlocked)
            return false;

        var moved = Top(from);
        return (counts[to] == 0 || (!Top(to).IsFixed && moved.Matches(Top(to))))
            && !moved.IsFixed && moved.MayEnter(slots[to].Color)
            && (!moved.StaysTogether || TopBundle(from) <= RoomOn(to));
    }

    /// <summary>Moves as many of the front coins as fit, and says how many.</summary>
    public int Move(int from, int to)
    {
        var moved = Math.Min(TopBundle(from), RoomOn(to));
        Carry(from, to, moved);
        return moved;
    }

    public void UndoMove(int from, int to, int moved) => Carry(to, from, moved);

    /// <summary>The board's score; higher is better.</summary>
    public int Score()
    {
        var score = 0;
        for (var slot = 0; slot < counts.Length; slot++)
        {
            var count = counts[slot];
            if (count == 0)
            {
                score += Empty;
                continue;
            }

            var bundles = 1;
            for (var place = slot * Places + 1; place < slot * Places + count; place++)
            {
                if (!coins[place].Matches(coins[place - 1]))
                    bundles++;
            }

            score += Bundle * bundles;
            if (slots[slot].UnderGlass > 0)
                score += CoinBeforeGlass * (count - slots[slot].UnderGlass);
            else if (bundles == 1 && count == Places)
                score += FullStack;
        }

        return score;
    }

    public int TopBundle(int slot)
    {
        var (first, last) = (slot * Places, slot * Places + counts[slot] - 1);
        var place = last;
        while (place >= first && coins[place] == coins[last])
            place--;

        return last - place;
    }

    /// <summary>Equal boards give equal texts.</summary>
    public override string ToString() =>
        string.Join('|', Enumerable.Range(0, Slots).Select(slot => string.Join(' ', ValuesOn(slot))));

    IEnumerable<int> ValuesOn(int slot) => coins.Skip(slot * Places).Take(counts[slot]).Select(static coin => coin.Value);

    SeenCoin Top(int slot) => coins[slot * Places + counts[slot] - 1];

    void Carry(int from, int to, int count)
    {
        for (; count > 0; count--)
            coins[to * Places + counts[to]++] = coins[from * Places + --counts[from]];
    }
}
