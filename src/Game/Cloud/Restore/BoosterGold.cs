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
    public static void Capture(string generationId)
    {
        if (Current is { Exists: true })
            Change(spending => spending.Captures = [.. spending.Captures.TakeLast(MostCaptures - 1), new() { GenerationId = generationId, Gold = spending.Gold }]);
    }

    /// <summary>The cloud has this capture now.</summary>
    public static void Acknowledge(string? generationId)
    {
        if (Current is not { Exists: true } stored || stored.Value.Captures.Find(capture => capture.GenerationId == generationId) is not { } saved)
            return;

        Change(spending =>
        {
            spending.Gold -= saved.Gold;
            spending.Captures = [.. spending.Captures.SkipWhile(capture => capture.GenerationId != generationId).Skip(1)];
            spending.Captures.ForEach(capture => capture.Gold -= saved.Gold);
        });
    }

    /// <summary>Removes the entry from the preferences of a snapshot, and returns its gold.</summary>
    internal static int TakeFrom(List<EventStorageValue> values)
    {
        if (values.Find(static value => value is { Key: Key, State: SnapshotSectionState.Present }) is not { } value)
            return 0;

        var gold = EventPayloads.ReadState<Spending>(value.Text!)?.Gold ?? 0;
        (value.State, value.Text) = (SnapshotSectionState.Missing, null);
        return Math.Max(0, gold);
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
        public List<CapturedGold> Captures = [];
    }

    sealed class CapturedGold
    {
        public string GenerationId = "";
        public int Gold;
    }
}
