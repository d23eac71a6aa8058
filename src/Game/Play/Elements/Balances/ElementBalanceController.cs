using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds one element's balance: the shipped rows from the data folder, overridden stage by stage by served rows.</summary>
/// <param name="listName">The member of the remote value that holds the rows.</param>
/// <param name="dataFile">The file in <c>assets/data/elements</c>, without its extension.</param>
public abstract class ElementBalanceController<TRow>(string remoteKey, string listName, string dataFile) : IElementBalance
    where TRow : StageBalance
{
    int bucket = DdaTableSchedule.SawHardBucket;

    public string RemoteKey => remoteKey;

    /// <summary>The rows in use.</summary>
    public BalanceSCO<TRow> BalanceSCO =>
        (bucket == DdaTableSchedule.SawChainBucket ? BalanceSCO_Element_SawChain : null) ?? BalanceSCO_Element_SawHard;

    public BalanceSCO<TRow> BalanceSCO_Element_SawHard
    {
        get => field ??= DataFolder.Assets.Read<BalanceSCO<TRow>>($"elements/{dataFile}", static table => BalanceSCO<TRow>.FaultsOf(table.BalanceList));
        set;
    }

    /// <summary>Separate rows for the chain bucket. None are shipped, so both buckets use the same rows.</summary>
    public BalanceSCO<TRow>? BalanceSCO_Element_SawChain { get; set; }

    /// <summary>Members that every served row must have.</summary>
    protected virtual string[] RequiredFields => [];

    /// <summary>True if a served value may name a stage twice; the last row then wins.</summary>
    protected virtual bool AllowsRepeatedStages => false;

    public void SetBalanceSCO(int checkPointBucket) => bucket = checkPointBucket;

    public string GetRemoteDefault() => $$"""{"{{listName}}":{{Json.Write(BalanceSCO_Element_SawHard.BalanceList)}}}""";

    public bool TryApplyRemote(string? payload)
    {
        if (!TryParse(payload, out var rows))
            return false;

        Apply(rows);
        return true;
    }

    public void Apply(IEnumerable<TRow?>? remoteRows) => BalanceSCO.Merge(remoteRows ?? []);

    /// <summary>Reads and validates a served value. Logs why it is rejected, unless it is empty.</summary>
    public bool TryParse(string? payload, [NotNullWhen(true)] out List<TRow>? rows)
    {
        rows = null;
        if (string.IsNullOrWhiteSpace(payload))
            return false;

        try
        {
            var served = Json.ReadDocument(payload)[listName] as JArray ?? [];
            List<TRow?> parsed = [.. served.Select(ReadRow)];
            if (BalanceSCO<TRow>.FaultsOf(parsed, AllowsRepeatedStages).FirstOrDefault() is { } fault)
            {
                Log.Warning($"[{remoteKey}] invalid payload | fallback=local_default");
                Log.Warning($"[{remoteKey}] {fault}");
                return false;
            }

            rows = [.. parsed.OfType<TRow>()];
            return true;
        }
        catch (Exception error) when (error is JsonException or OverflowException or FormatException or ArgumentException)
        {
            Log.Warning($"[{remoteKey}] parse failed | error={error.Message} | fallback=local_default");
            return false;
        }
    }

    /// <summary>Fills in what older served rows leave out. Returns false if a required nested member is missing.</summary>
    protected virtual bool CompleteRow(TRow row, JObject served) => true;

    protected static bool HasValue(JToken? served, string member) => served is JObject row && row[member] is { Type: not JTokenType.Null };

    /// <summary>True if each member occurs somewhere in the value that the row is part of.</summary>
    protected static bool ValueMentions(JObject served, params string[] members) =>
        members.All(member => served.Parent!.Descendants().Any(token => HasValue(token, member)));

    /// <summary>True if the row has a list of rules, each with all the given members.</summary>
    protected static bool HasRulesWith(JObject served, params string[] members) =>
        served["SlotRules"] is JArray rules && rules.All(rule => members.All(member => HasValue(rule, member)));

    TRow? ReadRow(JToken served) =>
        served is JObject fields && RequiredFields.All(member => HasValue(fields, member))
            && Json.Read<TRow>(fields) is { } row && CompleteRow(row, fields)
            ? row
            : null;
}
