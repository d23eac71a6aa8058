/*
 * Checks that the shipped data files pass their rules, and that a broken file is logged by name
 * and field while built-in data takes its place. The tests for broken files read a shipped JSON
 * file, swap one piece of text, write the result to a temporary folder and load it through a
 * DataFolder. The test framework creates a new instance for each case, so the folder and the
 * collected errors aren't shared between cases.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Migration;

namespace Game.Tests.Level;

public sealed class DataFolderTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("vellacor-data").FullName;
    readonly LoggedErrors errors = [];

    /// <summary>
    /// Deletes the folder with whatever Write put there, hence the recursive delete.
    /// </summary>
    public void Dispose()
    {
        errors.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void The_shipped_tables_are_valid()
    {
        var tables = LoadDefaultLevels.Load().TableDatas;
        foreach (var name in new[] { "checkpoints", "checkpoints-easy", "checkpoints-hard", "checkpoints-harder" })
            DataFolder.Assets.Read<LevelUpActivationSCO>(name, LevelUpActivationSCO.FindErrors);

        // The chain table is checked against its own loop start, so the rule is wrapped in a
        // lambda that passes this second argument.
        DataFolder.Assets.Read<LevelUpActivationSCO>("checkpoints-chain", steps => LevelUpActivationSCO.FindErrors(steps, DdaTableSchedule.SawChainLoopStart));
        DataFolder.Assets.Read<OpenSlotBalance>("slot-opening", OpenSlotBalance.FindErrors);

        // Problems found while reading are logged rather than thrown, so this has to follow the
        // reads to cover them.
        Assert.Empty(errors);
        Assert.Equal([0, 1, 2], tables.Select(table => table.TableIndex));
    }

    /// <summary>
    /// Each row names the text to replace, its replacement and the field the log has to mention.
    /// That field may differ from the edited one: a SlotCount of 14 is reported at
    /// SlotInitialValues, which no longer fits it.
    /// </summary>
    [Theory]
    [InlineData("\"SlotCount\": 15", "\"SlotCount\": 16", "SlotCount")]
    [InlineData("\"SlotCount\": 15", "\"SlotCount\": 14", "LevelTablePropertiesRemote.SlotInitialValues")]
    [InlineData("\"SlotCount\": 15", "\"SlotCuont\": 15", "SlotCuont")]
    [InlineData("\"SlotCount\": 15", "\"SlotCount\": \"many\"", "SlotCount")]
    [InlineData("\"SlotCount\": 15", "\"SlotCount\": 15,,", "SlotCount")]
    [InlineData("\"targetNumberValue\": 8", "\"targetNumberValue\": 5", "LevelTablePropertiesRemote.TargetList[1].targetNumberValue")]
    [InlineData("\"vudoIndex\": 0, \"count\": 6", "\"vudoIndex\": 0, \"count\": 11", "LevelTablePropertiesRemote.SlotInitialValues[1].PlacedCoinsOnSlot")]
    [InlineData("\"vudoIndex\": 0, \"count\": 6", "\"vudoIndex\": -1, \"count\": 6", "LevelTablePropertiesRemote.SlotInitialValues[1].PlacedCoinsOnSlot[0].vudoIndex")]
    [InlineData("\"count\": 6", "\"count\": 6, \"vudoUsageType\": \"KeyVudo\"", "LevelTablePropertiesRemote.SlotInitialValues[1].PlacedCoinsOnSlot[0].vudoUsageType")]
    [InlineData("\"MaxHighBoundForDealSystem\": 4", "\"MaxHighBoundForDealSystem\": 2", "BalanceData.MaxHighBoundForDealSystem")]
    [InlineData("\"BalanceData\": {", "\"BalanceData\": null, \"Other\": {", "BalanceData")]
    public void A_broken_table_is_logged_and_the_built_in_one_is_used(string good, string bad, string field)
    {
        var text = File.ReadAllText(AssetFiles.Find("data/tables/table-1.json"));
        // Replace returns the text unchanged when nothing matches. Without this check, an edit to
        // the shipped file could turn the case into a test of a valid table.
        Assert.Contains(good, text);
        Write("tables/table-1", text.Replace(good, bad));

        var tables = new DataFolder(folder).ReadAll<TableRemoteData>("tables", LevelTableRules.FindErrors);

        Assert.Contains(errors, error => error.Contains("tables/table-1.json") && error.Contains(field));
        // The two tables are separate objects, so their JSON is compared. The folder holds just
        // table-1, yet index 1 has to exist and match the built-in table.
        Assert.Equal(Json.Write(LoadDefaultLevels.Load().TableDatas[1]), Json.Write(tables[1]));
    }

    /// <summary>
    /// The first row takes the real checkpoint away from value 34, and the log names the list as a
    /// whole. The second lowers the third value from 6 to 5, and the log names that entry by its
    /// zero-based index.
    /// </summary>
    [Theory]
    [InlineData("\"VudoNumber\": 34, \"PointsList\": [{ \"PointNumber\": 7, \"IsRealCheckPoint\": true", "\"VudoNumber\": 34, \"PointsList\": [{ \"PointNumber\": 7", "LevelUpPointsList")]
    [InlineData("\"VudoNumber\": 6", "\"VudoNumber\": 5", "LevelUpPointsList[2].VudoNumber")]
    public void A_broken_checkpoint_table_is_logged(string good, string bad, string field)
    {
        var text = File.ReadAllText(AssetFiles.Find("data/checkpoints.json"));
        Assert.Contains(good, text);
        Write("checkpoints", text.Replace(good, bad));

        var steps = new DataFolder(folder).Read<LevelUpActivationSCO>("checkpoints", LevelUpActivationSCO.FindErrors);

        Assert.Contains(errors, error => error.Contains("checkpoints.json") && error.Contains(field));
        // The built-in progression has 74 checkpoints, so this count shows that a complete table
        // was returned in spite of the error.
        Assert.Equal(74, steps.GetFlatList().Count);
    }

    /// <summary>
    /// The name may contain a folder, as in "tables/table-1", so the directory is created first.
    /// Creating one that exists does no harm.
    /// </summary>
    void Write(string name, string text)
    {
        var file = Path.Combine(folder, name + ".json");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
