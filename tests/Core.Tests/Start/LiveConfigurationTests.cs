/*
 * Checks how RemoteConfigController.Load combines JSON files from a folder with the game's own
 * values. Serve writes one file per key into a temporary folder, Load reads them, and Listen
 * gathers the text of each log line written meanwhile. The last test loads without a folder and
 * expects nothing to be logged.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Start;

public sealed class LiveConfigurationTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;
    readonly List<string> errors = [];

    public LiveConfigurationTests() => Log.Written += Listen;

    public void Dispose()
    {
        // Log.Written is static, so a listener left on it would outlive this test and go on
        // collecting lines from others.
        Log.Written -= Listen;
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Served_values_lie_over_the_games_own_and_broken_ones_are_named_and_left_out()
    {
        var usual = new RemoteConfigData();
        Serve("HeartBuyPrice", "70");
        Serve("ActiveTheme", "\"halloween\"");
        // Only levelInterval is given; enabled must keep its own value, so objects are merged by
        // field and not replaced.
        Serve("LiveOpsStagedUnlockSetup", """{ "levelInterval": 9 }""");
        Serve("BuyBoosterCount", "many");
        Serve("RaceType", "{");
        Serve("NoSuchValue", "1");

        var config = RemoteConfigController.Load(folder);
        Assert.Equal((70, "halloween", 9), (config.HeartBuyPrice, config.ActiveTheme, config.LiveOpsStagedUnlockSetup.levelInterval));
        Assert.True(config.LiveOpsStagedUnlockSetup.enabled);
        Assert.Equal((usual.BuyBoosterCount, usual.RaceType), (config.BuyBoosterCount, config.RaceType));
        // The third word of each message is the key, and sorting makes the order in which files
        // are read irrelevant.
        Assert.Equal(["BuyBoosterCount", "NoSuchValue", "RaceType"], errors.Select(error => error.Split(' ')[2]).Order());
    }

    [Fact]
    public void Served_tables_take_the_place_of_the_games_own_unless_nobody_could_play_on_them()
    {
        var usual = LoadDefaultLevels.Load().TableDatas;
        // The copies are made through JSON, so changing them leaves the tables in usual as they
        // were for the comparison.
        var (served, added, broken) = (TableLike(usual[1]), TableLike(usual[2]), TableLike(usual[2]));
        (served.SlowCoins, added.TableIndex, broken.SlotCount) = (true, 99, 99);
        Serve("TableLevelsData", Json.Write(new RemoteTables { TableDatas = [served, added, broken, new() { TableIndex = usual[0].TableIndex }] }));
        Serve("RemoteAllTables", """{ "TableDatas": [] }""");

        var tables = RemoteConfigController.Load(folder).RemoteAllTables.TableDatas;
        // Index 99 is new and comes last, while the others keep their places.
        Assert.Equal([.. usual.Select(static table => table.TableIndex), 99], tables.Select(static table => table.TableIndex));
        Assert.Equal((true, usual[2].SlotCount), (tables[1].SlowCoins, tables[2].SlotCount));
        // The served table 0 had nothing but its index, so properties here show that the game's
        // own table stayed.
        Assert.NotNull(tables[0].LevelTablePropertiesRemote);
        Assert.Equal(3, errors.Count);
    }

    [Fact]
    public void What_is_served_today_is_sound()
    {
        RemoteConfigController.Load();
        Assert.Empty(errors);
    }

    static TableRemoteData TableLike(TableRemoteData table) => Json.Read<TableRemoteData>(Json.Write(table))!;

    void Serve(string key, string value) => File.WriteAllText(Path.Combine(folder, key + ".json"), value);

    void Listen(LogLine line) => errors.Add(line.Text);
}
