/*
 * Loads the remote configuration from a temporary folder with one JSON file per key, and checks
 * which values take effect and which are reported. The constructor starts listening to the log and
 * Dispose stops it and deletes the folder; xUnit creates a new instance for each test, so the
 * error list starts empty.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Start;

public sealed class LiveConfigurationTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory().FullName;
    readonly List<string> errors = [];

    public LiveConfigurationTests() => Log.Written += Hear;

    public void Dispose()
    {
        Log.Written -= Hear;
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Served_values_lie_over_the_games_own_and_broken_ones_are_named_and_left_out()
    {
        var usual = new RemoteConfigData();
        Serve("HeartBuyPrice", "70");
        Serve("ActiveTheme", "\"halloween\"");
        // Only one member is served, so the others, such as enabled, must keep the game's own
        // values.
        Serve("LiveOpsStagedUnlockSetup", """{ "levelInterval": 9 }""");
        Serve("BuyBoosterCount", "many");
        Serve("RaceType", "{");
        Serve("NoSuchValue", "1");

        var config = RemoteConfigController.Load(folder);
        Assert.Equal((70, "halloween", 9), (config.HeartBuyPrice, config.ActiveTheme, config.LiveOpsStagedUnlockSetup.levelInterval));
        Assert.True(config.LiveOpsStagedUnlockSetup.enabled);
        Assert.Equal((usual.BuyBoosterCount, usual.RaceType), (config.BuyBoosterCount, config.RaceType));
        // The third word of each message has to be the key. Sorting makes the check independent of
        // the order in which the files are read.
        Assert.Equal(["BuyBoosterCount", "NoSuchValue", "RaceType"], errors.Select(error => error.Split(' ')[2]).Order());
    }

    [Fact]
    public void What_is_served_today_is_sound()
    {
        RemoteConfigController.Load();
        Assert.Empty(errors);
    }

    void Serve(string key, string value) => File.WriteAllText(Path.Combine(folder, key + ".json"), value);

    /// <summary>
    /// The severity isn't looked at, so whatever is logged while loading counts as an error.
    /// </summary>
    void Hear(LogLine line) => errors.Add(line.Text);
}
