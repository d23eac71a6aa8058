using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>The player state that must survive a restart.</summary>
/// <param name="Slots">The coins on each slot, as a text to compare; "-" for one that isn't open.</param>
/// <param name="Undealt">The coins that deals no longer bring.</param>
sealed record PlayerInventory(int Level, int Money, int HighestCoin, int Hearts, bool IsHeartDue, string Elements, string[] Slots, string[] Undealt)
{
    /// <summary>A table begins with so many coins of its lowest value.</summary>
    const int MostUndealtCoins = 6;

    public static PlayerInventory Now => new(
        PlayedGame.Level,
        PlayedGame.Money,
        PlayedGame.HighestCoin,
        PlayedGame.Hearts,
        PlayedGame.IsHeartDue,
        PlayedGame.Elements,
        [.. PlayedGame.Slots.Select(static coins => coins is null ? "-" : string.Concat(coins.Select(static coin => $"{coin + 1} ")))],
        [.. DealGetSpawnableVudoInfo.GetLowestDealVudoTypeTrimmedIndexes().Select(static coin => $"{coin + 1}")]);

    /// <summary>The next start takes the coins off the table that deals no longer bring.</summary>
    string[] SlotsAtNextStart => Slots.Sum(slot => slot.Split(' ').Count(Undealt.Contains)) <= MostUndealtCoins
        ? [.. Slots.Select(slot => string.Join(' ', slot.Split(' ').Where(coin => !Undealt.Contains(coin))))]
        : Slots;

    /// <summary>
    /// True if this state could result from ending the program between the two states. Level, gold and highest coin must come from the
    /// same state; a slot may hold part of its new coins.
    /// </summary>
    public bool IsBetween(PlayerInventory before, PlayerInventory after) =>
        ((Level, Money, HighestCoin) == (before.Level, before.Money, before.HighestCoin) || (Level, Money, HighestCoin) == (after.Level, after.Money, after.HighestCoin))
        && (HasHeartsOf(before) || HasHeartsOf(after))
        && (HasSlotsBetween(before.Slots, after.Slots) || HasSlotsBetween(before.SlotsAtNextStart, after.SlotsAtNextStart));

    public bool Equals(PlayerInventory? other) => other is not null && IsBetween(other, other) && Elements == other.Elements;

    public override int GetHashCode() => HashCode.Combine(Level, Money, HighestCoin);

    public override string ToString() =>
        $"level {Level}, {Money} gold, {Hearts} hearts, up to {HighestCoin}: {string.Join("| ", Slots)} [{Elements}]";

    bool HasSlotsBetween(string[] before, string[] after) => Slots.Zip(before, after).All(static slot => slot.First == slot.Second || slot.First == slot.Third
        || (slot.First.StartsWith(slot.Second, StringComparison.Ordinal) && slot.Third.StartsWith(slot.First, StringComparison.Ordinal)));

    bool HasHeartsOf(PlayerInventory earlier) => Hearts == earlier.Hearts || (earlier.IsHeartDue && Hearts == earlier.Hearts + 1);
}
