using System.Globalization;
using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// The device's note of the claims that it has paid and of the gold that boosters have cost there. Each backup says how much of the note its
/// gold includes (<see cref="BackupMark"/>), and who takes over its gold also takes over the mark. So a sign-in finds what the chosen cloud
/// copy lacks, whichever device has made it.
/// </summary>
public static class PaidOnDevice
{
    public const string Key = "CloudSave_BoosterGold";

    /// <summary>As many as some months bring.</summary>
    const int MostClaims = 300;

    static Stored<Changes> Current => new(Key, static changes => changes.IsValid);

    /// <summary>Notes the price of boosters. Written with the save that the purchase requests.</summary>
    public static void NoteBoosterPrice(int gold) => Change(changes => changes.Gold += gold);

    /// <summary>Notes a claim. Written with the save that holds the payment.</summary>
    /// <param name="id">If the payment can be interrupted and made again, it needs the same id then. Otherwise note it only once it is on the disk.</param>
    public static void NoteClaim(string id, IEnumerable<ItemReward> rewards) => Change(changes => changes.Put(id, rewards));

    /// <summary>The mark and the claims that a backup made now has to name, see <see cref="ProgressSide.ClaimName"/>.</summary>
    /// <param name="balance">The player's gold in it.</param>
    public static List<string> DescribeForBackup(int balance)
    {
        Change(static _ => { });
        var changes = Current.Value;
        return [$"{new BackupMark(changes.Device, changes.Count, changes.Gold, balance, HoldsBoosters: null, changes.IdOf(changes.Count))}", .. changes.Claims.Select(static claim => claim.Id)];
    }

    /// <summary>Adds only the ids of the noted claims, for the chosen side.</summary>
    internal static ProgressSide AddClaimIds(ProgressSide side, List<EventStorageValue> values) =>
        side with { PaidIds = side.PaidIds.Union(Read(values).Claims.Select(static claim => claim.Id)).ToHashSet() };

    /// <summary>The mark of a whole stored note.</summary>
    internal static BackupMark ReadMark(string note)
    {
        var changes = Parse(note);
        return new(changes.Device, changes.Count, changes.Gold, changes.Balance ?? 0, changes.HadBoosters);
    }

    /// <summary>Adds the noted claims and prices to the side that gives way.</summary>
    /// <param name="values">Its preferences, with the note.</param>
    /// <param name="chosen">The side that goes on. What its gold includes doesn't count.</param>
    internal static ProgressSide AddReceipts(ProgressSide side, List<EventStorageValue> values, ProgressSide chosen)
    {
        var changes = Read(values);
        var mark = changes.FindMark(chosen);
        var known = mark is null || mark == BackupMark.Read(changes.CopyMark ?? "") ? new(changes.Device, changes.Count, changes.FirstGold, changes.Balance ?? 0, changes.HadBoosters) : mark;
        var missing = changes.FindMissing(chosen);
        var claims = changes.Claims.ConvertAll(static claim => new Receipt(claim.Id, claim.Items.ConvertAll(static item => item.ToReward())));

        // Claims that the chosen side holds stand here for their boosters, which it has, too.
        var counted = side.Kind == SideKind.Guest ? [] : claims.Where(claim => claim.Items.Count > 0 && (missing.Contains(claim.Id) || SignInRule.IsKnown(chosen.HeldClaims, claim.Id)));

        // What another device has taken over since that backup isn't due, but has paid for boosters here. All purchases are later than a backup without boosters.
        var knownGold = claims.Where(claim => missing.Contains(claim.Id)).Concat(side.Receipts).DistinctBy(static receipt => receipt.Id)
            .Where(receipt => SignInRule.IsKnown(chosen.PaidIds, receipt.Id)).Sum(static receipt => receipt.Gold);

        // Beside a backup that held the boosters, those bought since then stay behind, and only the ones that an earlier sign-in has added keep their price.
        var spent = chosen.HasBoosters && known.HoldsBoosters == true ? changes.LastGold ?? changes.Gold : changes.Gold;
        return side with
        {
            // Of a guest's purchases, the note has what was left.
            Receipts = [.. counted.Concat(side.Receipts.Select(receipt => claims.Find(claim => claim.Id == receipt.Id) ?? receipt)).DistinctBy(static receipt => receipt.Id)],
            BoosterPrice = Math.Max(0, spent - known.Spent),
            GoldAtBackup = known.Balance + knownGold,
            UnsavedBoosters = known.HoldsBoosters ?? side.SavesBoosters ? null : side.UnsavedBoosters,
        };
    }

    /// <summary>Notes what a sign-in has paid on top of the chosen progress, as no other device may know it.</summary>
    /// <param name="values">The preferences that go on.</param>
    /// <param name="joined">The progress that goes on.</param>
    /// <param name="copy">The cloud copy that it has taken over; null if it is the device's own.</param>
    internal static void NoteSignIn(List<EventStorageValue> values, ProgressSide joined, ProgressSide? copy)
    {
        if (ValueIn(values) is not { } value || (copy is null && joined.Receipts.Count == 0))
            return;

        var changes = Read(values);
        if (copy is not null)
        {
            (changes.CopyMark, changes.Balance, changes.HadBoosters) = (changes.FindMark(copy)?.ToString(), copy.Stocks[ItemName.money], copy.HasBoosters);
            (changes.FirstGold, changes.Gold) = (changes.Gold, changes.Gold + joined.BoosterPrice);
            changes.LastGold = changes.Gold;

            // Of the claims that the copy's gold includes, the boosters are among those that no backup has held.
            var missing = changes.FindMissing(copy);
            if (joined.Receipts.Any(static receipt => receipt.IsBoosters))
                changes.Claims.FindAll(claim => !missing.Contains(claim.Id)).ForEach(static claim => claim.Items.RemoveAll(static item => item.Item != ItemName.money));
        }

        foreach (var receipt in joined.Receipts)
            changes.Put(receipt.Id, receipt.Items);

        (value.State, value.Text) = (SnapshotSectionState.Present, Json.Write(changes));
    }

    static Changes Read(List<EventStorageValue> values) => ValueIn(values)?.Text is { } note ? Parse(note) : new();

    /// <summary>A damaged note counts as none.</summary>
    static Changes Parse(string note)
    {
        try
        {
            return Json.Read<Changes>(note) is { IsValid: true } known ? known : new();
        }
        catch (Exception error) when (error is JsonException or InvalidDataException or OverflowException)
        {
            return new();
        }
    }

    static EventStorageValue? ValueIn(List<EventStorageValue> values) => values.Find(static value => value.Key == Key);

    static void Change(Action<Changes> change)
    {
        var stored = Current;
        stored.Value.Balance ??= GetSetPlayerDataValues.GetMoney();
        change(stored.Value);
        stored.Write();
    }

    sealed class Changes
    {
        /// <summary>Names the note in backups.</summary>
        public string Device = $"{Guid.NewGuid():N}";

        /// <summary>All claims that were ever noted. The newest ones are in the list.</summary>
        public int Count;

        /// <summary>All that was ever spent on boosters. What a copy's gold had to pay afterwards counts again.</summary>
        public int Gold;

        /// <summary>What the cloud copy that the player has last taken over said of this note; null if nothing.</summary>
        public string? CopyMark;

        /// <summary><see cref="Gold"/> before that copy had to pay.</summary>
        public int FirstGold;

        /// <summary><see cref="Gold"/> after that copy had paid; null if an earlier release has noted it.</summary>
        public int? LastGold;

        /// <summary>The gold in that copy. Without one, the gold when the note began.</summary>
        public int? Balance;

        /// <summary>Whether that copy held boosters; null if there was none.</summary>
        public bool? HadBoosters;

        public List<NotedClaim> Claims = [];

        internal bool IsValid => this is { Device: not (null or ""), Gold: >= 0, Claims: not null }
            && Claims.TrueForAll(static claim => claim is { Id: not null, Items: not null } && claim.Items.TrueForAll(static item => item is { Amount: > 0 }));

        /// <summary>How much of this note a side's gold includes; null if nothing.</summary>
        internal BackupMark? FindMark(ProgressSide side) => side.PaidIds.Select(BackupMark.Read).FirstOrDefault(mark => mark?.Device == Device);

        /// <summary>The ids of the claims that a side's gold doesn't include.</summary>
        internal HashSet<string> FindMissing(ProgressSide side)
        {
            var mark = FindMark(side);
            var missing = Claims.TakeLast(Count - (mark?.Count ?? 0));

            // If a copy of the data folder has gone on with other claims, only the names tell. Claims that are older than those count as included.
            if (mark is not null && mark.LastClaim != IdOf(mark.Count))
                missing = Claims.TakeLast(Count - mark.Count + MostClaims).Where(claim => !side.NotedIds.Contains(claim.Id));

            return [.. missing.Select(static claim => claim.Id)];
        }

        /// <summary>The id of the claim with this number; empty if it isn't in the list.</summary>
        internal string IdOf(int number) => Claims.ElementAtOrDefault(number - 1 - (Count - Claims.Count))?.Id ?? "";

        /// <summary>Each claim is there once. Those that have paid only card packs don't count.</summary>
        internal void Put(string id, IEnumerable<ItemReward> rewards)
        {
            List<EventClaimItem> items = [.. rewards.Where(static reward => reward is { Amount: > 0, IsPack: false }).Select(EventClaimItem.Of)];
            if (Claims.Find(claim => claim.Id == id) is { } known)
                known.Items = items;
            else if (items.Count > 0)
                (Count, Claims) = (Count + 1, [.. Claims.TakeLast(MostClaims - 1), new() { Id = id, Items = items }]);
        }
    }

    sealed class NotedClaim
    {
        public string Id = "";
        public List<EventClaimItem> Items = [];
    }
}

/// <summary>How much of a device's note the gold of a backup includes.</summary>
/// <param name="Count">The claims.</param>
/// <param name="Spent">The gold spent on boosters.</param>
/// <param name="Balance">The gold in the first backup that included it.</param>
/// <param name="HoldsBoosters">Whether that backup held the boosters, too; null if nobody knows.</param>
/// <param name="LastClaim">The id of the last claim.</param>
public sealed record BackupMark(string Device, int Count, int Spent, int Balance, bool? HoldsBoosters, string LastClaim = "")
{
    const char Start = '@';

    /// <summary>Whether this delivery of an album is a mark.</summary>
    public static bool IsName(string delivery) => delivery.StartsWith(ProgressSide.ClaimName + Start, StringComparison.Ordinal);

    /// <summary>Null for another name.</summary>
    public static BackupMark? Read(string name) =>
        name.StartsWith(Start) && name[1..].Split(':', 6) is [var device, var count, var spent, var balance, var holdsBoosters, .. var last]
        && int.TryParse(count, CultureInfo.InvariantCulture, out var claims) && int.TryParse(spent, CultureInfo.InvariantCulture, out var gold)
        && int.TryParse(balance, CultureInfo.InvariantCulture, out var left)
            ? new(device, claims, gold, left, bool.TryParse(holdsBoosters, out var holds) ? holds : null, string.Concat(last))
            : null;

    public override string ToString() => FormattableString.Invariant($"{Start}{Device}:{Count}:{Spent}:{Balance}:{HoldsBoosters}:{LastClaim}");
}
