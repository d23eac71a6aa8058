namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// What the player was paid since the last backup, and what they have spent on boosters. A sign-in needs it if another device's cloud copy
/// replaces the gold here, as copies leave out most claims, and the boosters of who never bought anything.
/// </summary>
public static class SinceBackup
{
    public const string Key = "CloudSave_BoosterGold";

    /// <summary>At most two captures wait for their upload.</summary>
    const int MostCaptures = 4;

    /// <summary>As many as some months without a backup bring.</summary>
    const int MostClaims = 500;

    static Stored<Changes> Current => new(Key, static changes => changes.IsValid);

    /// <summary>Notes the price of boosters. Written with the save that the purchase requests.</summary>
    public static void Spend(int gold) => Change(changes => changes.Gold += gold);

    /// <summary>Notes a claim. Written with the save that holds the payment.</summary>
    public static void Pay(string id, IEnumerable<ItemReward> rewards)
    {
        List<EventClaimItem> items = [.. rewards.Where(static reward => reward is { Amount: > 0, IsPack: false }).Select(EventClaimItem.Of)];
        if (items.Count == 0)
            return;

        Change(changes =>
        {
            if (!changes.Claims.Exists(claim => claim.Id == id))
                changes.Claims = [.. changes.Claims.TakeLast(MostClaims - 1), new() { Id = id, Items = items }];
        });
    }

    /// <summary>Notes what a capture knows of.</summary>
    /// <param name="balance">The player's gold in it.</param>
    public static void Capture(string generationId, int balance) => Change(changes => changes.Captures =
    [
        .. changes.Captures.TakeLast(MostCaptures - 1),
        new() { GenerationId = generationId, Gold = changes.Gold, Balance = balance, LastClaim = changes.Claims.LastOrDefault()?.Id },
    ]);

    /// <summary>The cloud has this capture now.</summary>
    public static void Acknowledge(string? generationId)
    {
        if (Current is not { Exists: true } stored || stored.Value.Captures.Find(capture => capture.GenerationId == generationId) is not { } saved)
            return;

        Change(changes =>
        {
            (changes.Gold, changes.Balance) = (changes.Gold - saved.Gold, saved.Balance);
            changes.Claims.RemoveRange(0, changes.Claims.FindIndex(claim => claim.Id == saved.LastClaim) + 1);
            changes.Captures = [.. changes.Captures.SkipWhile(capture => capture.GenerationId != generationId).Skip(1)];
            changes.Captures.ForEach(capture => capture.Gold -= saved.Gold);
        });
    }

    /// <summary>Adds the note among the preferences of a snapshot to its side.</summary>
    /// <param name="countsOlder">Claims of before the last backup count, too, as the other side names those that it has.</param>
    internal static ProgressSide AddTo(ProgressSide side, List<EventStorageValue> values, bool countsOlder)
    {
        var changes = ValueIn(values) is { State: SnapshotSectionState.Present, Text: { } text } && EventPayloads.ReadState<Changes>(text) is { IsValid: true } known ? known : new();
        var claims = side.Kind == SideKind.Guest ? [] : changes.Claims;
        return side with
        {
            Receipts =
            [
                .. claims.Select(static claim => new Receipt(claim.Id, claim.Items.ConvertAll(static item => item.ToReward()))),
                .. side.Receipts.Where(receipt => receipt.IsPurchase || (countsOlder && changes.Balance is not null)),
            ],
            BoosterPrice = changes.Gold,
            GoldAtBackup = changes.Balance ?? int.MaxValue,
        };
    }

    /// <summary>Writes the note anew, for progress that has just taken over a cloud copy.</summary>
    /// <param name="joined">That progress, with the receipts that were added to the copy.</param>
    /// <param name="balance">The gold in the copy.</param>
    internal static void Restart(List<EventStorageValue> values, ProgressSide joined, int balance)
    {
        var claims = joined.Receipts.Select(static claim => new NotedClaim
        {
            Id = claim.Id,
            Items = [.. claim.Items.Where(static item => item is { Amount: > 0, IsPack: false }).Select(EventClaimItem.Of)],
        });
        if (ValueIn(values) is { } value)
            (value.State, value.Text) = (SnapshotSectionState.Present, Json.Write(new Changes { Gold = joined.BoosterPrice, Balance = balance, Claims = [.. claims] }));
    }

    static EventStorageValue? ValueIn(List<EventStorageValue> values) => values.Find(static value => value.Key == Key);

    static void Change(Action<Changes> change)
    {
        var stored = Current;
        change(stored.Value);
        stored.Write();
    }

    sealed class Changes
    {
        /// <summary>Spent on boosters.</summary>
        public int Gold;

        /// <summary>The player's gold at the last backup; null if it isn't known.</summary>
        public int? Balance;

        public List<NotedClaim> Claims = [];
        public List<CapturedChanges> Captures = [];

        internal bool IsValid => this is { Gold: >= 0, Claims: not null, Captures: not null }
            && Claims.TrueForAll(static claim => claim is { Id: not null, Items: not null } && claim.Items.TrueForAll(static item => item is { Amount: > 0 }))
            && !Captures.Contains(null!);
    }

    sealed class NotedClaim
    {
        public string Id = "";
        public List<EventClaimItem> Items = [];
    }

    sealed class CapturedChanges
    {
        public string GenerationId = "";
        public int Gold;
        public int? Balance;

        /// <summary>The newest claim in it; null for none.</summary>
        public string? LastClaim;
    }
}
