namespace Player;

/// <summary>What a player must find again at the next start.</summary>
/// <param name="Slots">The coins on each slot, as a text to compare; "-" for one that isn't open.</param>
sealed record PlayerInventory(int Level, int Money, int HighestCoin, string[] Slots)
{
    public static PlayerInventory Now => new(
        PlayedGame.Level,
        PlayedGame.Money,
        PlayedGame.HighestCoin,
        [.. PlayedGame.Slots.Select(static coins => coins is null ? "-" : string.Concat(coins.Select(static coin => $"{coin + 1} ")))]);

    /// <summary>
    /// Could this be found after a program that ended while the player got from one state to the other? Level, coins to spend and
    /// values belong together; a slot may have got some of its new coins.
    /// </summary>
    public bool LiesBetween(PlayerInventory before, PlayerInventory after) =>
        ((Level, Money, HighestCoin) == (before.Level, before.Money, before.HighestCoin) || (Level, Money, HighestCoin) == (after.Level, after.Money, after.HighestCoin))
        && Slots.Zip(before.Slots, after.Slots).All(static slot => slot.First == slot.Second || slot.First == slot.Third
            || (slot.First.StartsWith(slot.Second, StringComparison.Ordinal) && slot.Third.StartsWith(slot.First, StringComparison.Ordinal)));

    public bool Equals(PlayerInventory? other) => other is not null && LiesBetween(other, other);

    public override int GetHashCode() => HashCode.Combine(Level, Money, HighestCoin);

    public override string ToString() => $"level {Level}, {Money} coins to spend, up to {HighestCoin}: {string.Join("| ", Slots)}";
}
