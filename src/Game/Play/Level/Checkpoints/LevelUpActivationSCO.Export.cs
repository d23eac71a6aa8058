/*
 * Exports the checkpoint list as indented JSON, one entry per coin value with its checkpoints
 * nested inside.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless;

partial class LevelUpActivationSCO : IJsonExportable
{
    /// <summary>
    /// Ten coins make 100 percent, so 7 coins export as 70.
    /// </summary>
    const int PercentForCoin = 10;

    public string GetExportName() => "LevelUpBalance";

    /// <summary>
    /// Ids and indexes are zero-based list positions. Values past the loop's end, which the
    /// progression ignores, are exported too.
    /// </summary>
    public string ExportToJson() => LevelUpPointsList.Count == 0 ? "{}" : new JObject
    {
        ["coins"] = new JArray(LevelUpPointsList.Select(static (value, id) => new JObject
        {
            ["id"] = id,
            ["vudoNumber"] = value.VudoNumber,
            ["vudoName"] = $"Vudo {value.VudoNumber}",
            ["checkpoints"] = new JArray(value.PointsList.Select(static (point, index) => new JObject
            {
                ["index"] = index,
                ["percentage"] = point.PointNumber * PercentForCoin,
                ["isReal"] = point.IsRealCheckPoint,
            })),
        })),
    }.ToString(Formatting.Indented);
}
