using System.Globalization;
using Newtonsoft.Json;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Stores the heart count together with the receipts of purchased hearts, so that a replayed purchase adds them only once.</summary>
public static class NativeHeartDeliverySave
{
    public const string DefaultPrefix = "HeartEndless_";
    public const string Suffix = "NativeDeliveriesV1";
    public const string Key = DefaultPrefix + Suffix;
    public const string LegacyCountKey = DefaultPrefix + CountSuffix;

    const string CountSuffix = "HeartAmount";

    /// <param name="state">Null if nothing was recorded yet or the record is invalid.</param>
    /// <returns>False if the record is invalid.</returns>
    public static bool TryRead(string prefix, out Snapshot? state)
    {
        state = null;
        return !Preferences.Has(prefix + Suffix) || TryParse(Preferences.GetText(prefix + Suffix), out state);
    }

    /// <summary>Also true for no record.</summary>
    public static bool IsValid(string? json) => json is null || TryParse(json, out _);

    /// <summary>True if the record has a purchase.</summary>
    public static bool HasReceipts(string? json) => json is not null && TryParse(json, out var state) && state.Receipts.Count > 0;

    /// <summary>The record with another heart count, as it takes precedence over the count that is stored alone.</summary>
    [return: NotNullIfNotNull(nameof(json))]
    public static string? WithAmount(string? json, int amount)
    {
        if (json is null)
            return null;

        if (!TryParse(json, out var state))
            throw new InvalidDataException("Invalid heart delivery receipts.");

        state.Amount = amount;
        return Json.Write(state);
    }

    /// <summary>One record with the purchases of both.</summary>
    public static string? Join(string? first, string? second)
    {
        if (first is null || second is null)
            return first ?? second;

        if (!TryParse(first, out var joined) || !TryParse(second, out var other))
            throw new InvalidDataException("Invalid heart delivery receipts.");

        joined.Receipts = [.. joined.Receipts.Union(other.Receipts)];
        return Json.Write(joined);
    }

    /// <summary>
    /// Sets a damaged record aside, or no purchase could deliver hearts any more. Whether the purchases that are still open have delivered
    /// theirs can't be told then, so they count as delivered.
    /// </summary>
    public static void RepairRecord(IEnumerable<NativePurchaseRecord>? purchases, string prefix = DefaultPrefix)
    {
        if (TryRead(prefix, out _))
            return;

        Log.Error("The record of purchased hearts is damaged and was set aside");
        Preferences.SetText(prefix + Suffix + "_Invalid", Preferences.GetText(prefix + Suffix));
        Preferences.Delete(prefix + Suffix);
        var amount = Math.Max(0, Preferences.GetInt(prefix + CountSuffix));
        foreach (var purchase in purchases?.Where(static purchase => purchase is { Applied: false, UsesHeartDeliveryReceipts: true }) ?? [])
        {
            for (var ordinal = 0; ordinal < Math.Max(1, purchase.Rewards?.Count ?? 0); ordinal++)
                Record(purchase, ordinal, amount, prefix);
        }
    }

    public static bool CanRecord(string prefix = DefaultPrefix) => TryRead(prefix, out _);

    public static int ReadAmount(int fallback, string prefix = DefaultPrefix) =>
        TryRead(prefix, out var state) && state is not null ? state.Amount : Preferences.GetInt(prefix + CountSuffix, fallback);

    public static void SaveAmount(int amount, string prefix = DefaultPrefix) => Write(TryRead(prefix, out var state) ? state : null, amount, prefix);

    /// <param name="amount">The heart count after this delivery.</param>
    /// <returns>False if this item was delivered before; nothing is written then.</returns>
    public static bool Record(NativePurchaseRecord? purchase, int ordinal, int amount, string prefix = DefaultPrefix)
    {
        if (purchase is not { UsesHeartDeliveryReceipts: true, ProductId: { Length: > 0 } product, TransactionId: { Length: > 0 } transaction }
            || ordinal < 0 || amount < 0 || !TryRead(prefix, out var state))
        {
            throw new InvalidDataException("Native heart delivery is not ready.");
        }

        var receipt = string.Create(CultureInfo.InvariantCulture, $"{product.Length}:{product}:{transaction.Length}:{transaction}:{ordinal}");
        state ??= new Snapshot { Version = 1 };
        if (state.Receipts.Contains(receipt))
            return false;

        state.Receipts.Add(receipt);
        Write(state, amount, prefix);
        return true;
    }

    static bool TryParse(string json, [NotNullWhen(true)] out Snapshot? state)
    {
        try
        {
            state = Json.Read<Snapshot>(json) is { IsValid: true } valid ? valid : null;
        }
        catch (JsonException)
        {
            state = null;
        }

        return state is not null;
    }

    static void Write(Snapshot? state, int amount, string prefix)
    {
        if (state is not null)
        {
            state.Amount = amount;
            Preferences.SetText(prefix + Suffix, Json.Write(state));
        }

        Preferences.SetInt(prefix + CountSuffix, amount);
    }

    public sealed class Snapshot
    {
        public int Version;
        public int Amount = -1;
        public List<string> Receipts = [];

        internal bool IsValid => this is { Version: 1, Amount: >= 0, Receipts.Count: > 0 }
            && !Receipts.Exists(string.IsNullOrEmpty)
            && Receipts.Distinct().Count() == Receipts.Count;
    }
}
