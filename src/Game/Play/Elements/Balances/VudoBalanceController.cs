/*
 * Gives the special coins a shared balance type on top of ElementBalanceController, which loads
 * the rows and merges served ones. The base class here looks up a row by stage and exports the
 * rows in use as JSON; the sealed classes supply the keys and file names, and the iced one adds a
 * field to the export.
 */
using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the balance of one kind of special coin.</summary>
/// <param name="exportKey">The array's name in the developer export.</param>
public abstract class VudoBalanceController(string remoteKey, string listName, string dataFile, string exportKey)
    : ElementBalanceController<VudoBalance>(remoteKey, listName, dataFile), IJsonExportable
{
    /// <summary>
    /// Merge handles rows in order and replaces by stage, so of two served rows for stage 3 the
    /// second stays. The shipped file is still checked for repeats.
    /// </summary>
    protected override bool AllowsRepeatedStages => true;

    /// <summary>
    /// Null only if there are no rows. With 10 rows and a loop starting after row 4, stage 11 uses
    /// row 5, stage 16 row 10 and stage 17 row 5 again.
    /// </summary>
    public VudoBalance? GetVudoBalance(int checkpointStage) => BalanceSCO.GetLoopedBalance(checkpointStage);

    /// <summary>The stage of the first row that deals the coin; 0 if none does.</summary>
    public int GetFirstActivationRealStage() => BalanceSCO.BalanceList.Find(static row => row.PercentageOfVudoDeal > 0)?.Stage ?? 0;

    public string GetExportName() => RemoteKey;

    public string ExportToJson() =>
        BalanceSCO.BalanceList is [] ? "{}" : new JObject { [exportKey] = new JArray(BalanceSCO.BalanceList.Select(ExportRow)) }.ToString();

    /// <summary>
    /// The id is the row's position in the list, from 0, and isn't tied to its stage.
    /// </summary>
    protected virtual JObject ExportRow(VudoBalance row, int id) => new()
    {
        ["id"] = id,
        ["stage"] = row.Stage,
        ["maxVudoGroupCountByDeal"] = row.MaxVudoGroupCountByDeal,
        ["percentageOfVudoDeal"] = row.PercentageOfVudoDeal,
        ["maxVudoCountInOneGroupByDeal"] = row.MaxVudoCountInOneGroupByDeal,
    };
}

public sealed class HiddenVudoBalanceController()
    : VudoBalanceController("HiddenVudoBalance", "HiddenVudoBalances", "hidden-coins", "hiddenVudoBalances")
{
    public static HiddenVudoBalanceController Instance => Runtime.Current.Part<HiddenVudoBalanceController>();
}

public sealed class RainbowVudoBalanceController()
    : VudoBalanceController("RainbowVudoBalance", "RainbowVudoBalances", "rainbow-coins", "rainbowVudoBalances")
{
    public static RainbowVudoBalanceController Instance => Runtime.Current.Part<RainbowVudoBalanceController>();
}

public sealed class StickedVudoBalanceController()
    : VudoBalanceController("StickedVudoBalance", "StickedVudoBalances", "stuck-coins", "stickedVudoBalances")
{
    public static StickedVudoBalanceController Instance => Runtime.Current.Part<StickedVudoBalanceController>();
}

/// <summary>
/// The list name must match the member in the served value, here without the "d" of the remote key.
/// Otherwise no rows are found and the value is rejected.
/// </summary>
public sealed class IcedVudoBalanceController()
    : VudoBalanceController("IcedVudoBalance", "IceVudoBalances", "iced-coins", "icedVudoBalances")
{
    public static IcedVudoBalanceController Instance => Runtime.Current.Part<IcedVudoBalanceController>();

    protected override JObject ExportRow(VudoBalance row, int id)
    {
        var exported = base.ExportRow(row, id);
        exported["maxIceCounter"] = row.MaxIceCounter;
        return exported;
    }
}
