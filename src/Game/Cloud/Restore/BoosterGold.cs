namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// The gold that the player has spent on boosters since the last backup. If a cloud copy of another device replaces the gold here, but not
/// the boosters, this is what they have cost.
/// </summary>
public static class BoosterGold
{
    public const string Key = "CloudSave_BoosterGold";

    /// <summary>At most two captures wait for their upload.</summary>
    const int MostCaptures = 4;

    static Stored<Spending> Current => new(Key, static spending => spending is { Gold: >= 0, Captures: not null });

    /// <summary>Written with the save that the purchase requests.</summary>
    public static void Spend(int gold) => Change(spending => spending.Gold += gold);

    /// <summary>Notes what a capture knows of.</summary>
    /// <param name="balance">The player's gold in it.</param>
    public static void Capture(string generationId, int balance) => Change(spending => spending.Captures =
        [.. spending.Captures.TakeLast(MostCaptures - 1), new() { GenerationId = generationId, Gold = spending.Gold, Balance = balance }]);

    /// <summary>The cloud has this capture now.</summary>
    public static void Acknowledge(string? generationId)
    {
        if (Current is not { Exists: true } stored || stored.Value.Captures.Find(capture => capture.GenerationId == generationId) is not { } saved)
            return;

        Change(spending =>
        {
            (spending.Gold, spending.Balance) = (spending.Gold - saved.Gold, saved.Balance);
            spending.Captures = [.. spending.Captures.SkipWhile(capture => capture.GenerationId != generationId).Skip(1)];
            spending.Captures.ForEach(capture => capture.Gold -= saved.Gold);
        });
    }

    /// <summary>
    /// Removes the entry from the preferences of a snapshot, and returns its gold, with what the player had at the last backup. Only as much as
    /// is missing of that can come back with the cloud's gold.
    /// </summary>
    internal static (int Gold, int Balance) TakeFrom(List<EventStorageValue> values)
    {
        if (values.Find(static value => value is { Key: Key, State: SnapshotSectionState.Present }) is not { } value)
            return default;

        var spending = EventPayloads.ReadState<Spending>(value.Text!);
        (value.State, value.Text) = (SnapshotSectionState.Missing, null);
        return (Math.Max(0, spending?.Gold ?? 0), spending?.Balance ?? int.MaxValue);
    }

    static void Change(Action<Spending> change)
    {
        var stored = Current;
        change(stored.Value);
        Preferences.SetText(Key, Json.Write(stored.Value));
    }

    sealed class Spending
    {
        public int Gold;

        /// <summary>The player's gold at the last backup; null if it isn't known.</summary>
        public int? Balance;

        public List<CapturedGold> Captures = [];
    }

    sealed class CapturedGold
    {
        public string GenerationId = "";
        public int Gold;
        public int? Balance;
    }
}
