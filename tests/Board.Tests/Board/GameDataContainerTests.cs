/*
 * Checks how the table of values opens new ones and retires old ones, through the events it
 * raises. The constructor subscribes to four event types and turns each payload into a short line,
 * so the tests can compare order and content in one list. Values are counted from one but indexed
 * from zero, so "opened 2" is about the third value. The game object has to exist before the
 * subscriptions, which the field initializers ensure.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Board;

public sealed class GameDataContainerTests : IDisposable
{
    readonly PlayingPlayer game = new(static scene => scene.Add<GameEventManager>());
    readonly List<string> raisedEvents = [];

    public GameDataContainerTests()
    {
        // The first two tests reach index 2 at most, so this late start keeps retirements out of
        // their event lists.
        game.Level.SetStartDeleteVudoAfterLevelX(13);
        Listen(EventTypes.NEW_VUDO_OPENED, parameter => $"opened {((NewVudoOpenedEventParameters)parameter!).OpenedVudoIndex}");
        Listen(EventTypes.VUDO_REMOVED_FROM_GAME, parameter => $"removed {((VudoRemovedFromGameEventParameters)parameter!).RemovedVudoIndex}");
        Listen(EventTypes.LEVEL_START, parameter => $"start {((LevelStartEventParameters)parameter!).LevelIndex}");
        Listen(EventTypes.LEVEL_COMPLETE, parameter => $"complete {((LevelCompleteEventParameters)parameter!).LevelIndex}");
    }

    static GameDataContainer Values => GameDataContainer.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_new_level_opens_the_lowest_two_values()
    {
        Values.SetVudoInfosFromScratch(0);

        Assert.Equal(["start 1", "complete 1", "start 2"], raisedEvents);
        Assert.Equal((2, 2), (game.Level.GetLastOpenedVudoNumber(), game.Level.InitialLastOpenedVudoValue));
        Assert.Equal([0, 1], Values.GetNotClosedOpenedCoins().Select(value => value.vudoIndex));
    }

    [Fact]
    public void A_value_opens_once_and_raises_its_events()
    {
        Values.SetVudoInfosFromScratch(1);
        // Drops the events that the setup itself raised.
        raisedEvents.Clear();

        Assert.False(Values.GetVudoByEnum(1).HasOpened);
        Assert.True(Values.GetVudoByEnum(2).HasOpened);
        Assert.False(Values.GetVudoByEnum(2).HasOpened);

        Assert.Equal(["opened 2", "complete 2", "start 3"], raisedEvents);
        Assert.Equal(3, game.Level.GetLastOpenedVudoNumber());
    }

    /// <summary>Values are retired from the fifth on, then with every second new one, but not with the last of the table.</summary>
    [Fact]
    public void Old_values_are_retired_by_schedule()
    {
        game.Level.SetStartDeleteVudoAfterLevelX(5);
        game.Level.SetDeleteVudoEveryXLevel(2);
        Values.SetVudoInfosFromScratch(3);
        raisedEvents.Clear();

        // With a start of 5 and a step of 2, opening indexes 4, 6 and 8 retires 0, 1 and 2. Index
        // 9 retires nothing, which leaves 3 as the lowest open one.
        for (var value = 4; value <= 9; value++)
            Values.GetVudoByEnum(value);

        Assert.Equal(["opened 4", "removed 0", "opened 5", "opened 6", "removed 1", "opened 7", "opened 8", "removed 2", "opened 9"],
            raisedEvents.Where(line => !line.StartsWith("start") && !line.StartsWith("complete")));
        Assert.Equal(3, Values.GetNotClosedOpenedFirstVudo().vudoIndex);
    }

    void Listen(EventTypes type, Func<object?, string> tell) =>
        GameEventManager.Instance!.Subscribe(type, parameter => raisedEvents.Add(tell(parameter)));
}
