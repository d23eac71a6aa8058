/*
 * Serves the limiter row for a checkpoint stage and exports the rows as JSON. The base class is
 * given the names under which the balance is found; this class adds the fallback row, the
 * completion of served rows and the export format.
 */
using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the element limits of each stage.</summary>
public sealed class IngameElementLimiterController()
    : ElementBalanceController<LimiterBalance>("IngameLimiterBalance", "LimiterBalanceList", "limits"), IJsonExportable
{
    public static IngameElementLimiterController Instance => Runtime.Current.Part<IngameElementLimiterController>();

    protected override bool AllowsRepeatedStages => true;

    /// <summary>Without any rows, no element group is allowed.</summary>
    public LimiterBalance GetLimiterBalance(int checkpointStage) => BalanceSCO.GetLoopedBalance(checkpointStage) ?? new(checkpointStage, 0, null);

    public string GetExportName() => RemoteKey;

    public string ExportToJson() =>
        BalanceSCO.BalanceList is [] ? "{}" : new JObject { ["limiters"] = new JArray(BalanceSCO.BalanceList.Select(ExportRow)) }.ToString();

    /// <summary>
    /// A row served without limits gets a new, disabled set. LimiterBalance.IsValid rejects a null
    /// set and ExportRow calls ToJson on it, so both rely on this step.
    /// </summary>
    protected override bool CompleteRow(LimiterBalance row, JObject served)
    {
        row.PerTypeLimits ??= new();
        return true;
    }

    /// <summary>
    /// The limits are already JSON text, so they go in raw; as a plain string they would come out
    /// quoted and escaped.
    /// </summary>
    static JObject ExportRow(LimiterBalance row) => new()
    {
        ["stage"] = row.Stage,
        ["maxElementGroupCountByDeal"] = row.MaxElementGroupCountByDeal,
        ["perTypeLimits"] = new JRaw(row.PerTypeLimits.ToJson()),
    };
}
