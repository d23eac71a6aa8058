using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Migration;

namespace Game.Tests.Migration;

/// <summary>Players whose save was counted by other checkpoints than those they play on now.</summary>
public sealed class CheckPointMigrationTests
{
    /// <summary>Bucket 7 completes a level with one coin of a value and with seven. Here bucket 8 does with five, and has two smaller steps around it.</summary>
    static readonly List<LevelUpPoints> chain = [.. Enumerable.Range(4, 48).Select(value => new LevelUpPoints
    {
        VudoNumber = value,
        PointsList = [new() { PointNumber = 2 }, new() { PointNumber = 5, IsRealCheckPoint = true }, new() { PointNumber = 8 }],
    })];

    /// <summary>A save, and what becomes of its counters. The number of the level and the coins always stay.</summary>
    /// <param name="Newest">The newest coin value on the board, and <paramref name="Coins"/> how many there are.</param>
    /// <param name="Counters">The next checkpoint, and how many levels lie behind.</param>
    /// <param name="Marker">The bucket that the save names; 0 = none, as before there were two.</param>
    /// <param name="Bucket">The bucket it is played on now.</param>
    /// <param name="IsBegunAgain">The player went back to the last level's end.</param>
    public sealed record Case(string Who, int Newest, int Coins, (int, int) Counters, int Marker, int Bucket, (int, int) Expected, bool IsBegunAgain = false);

    public static TheoryData<Case> Cases => new()
    {
        new Case("began on this way", 8, 3, (9, 8), 0, 7, (9, 8)),
        new Case("lost some coins since the last checkpoint", 8, 3, (15, 5), 0, 8, (15, 5)),
        new Case("begins a level again", 8, 5, (17, 5), 0, 8, (17, 5), IsBegunAgain: true),
        new Case("began on the other way", 8, 3, (14, 4), 0, 7, (9, 8)),
        new Case("begins a level of the other way again", 8, 5, (17, 5), 0, 7, (9, 8), IsBegunAgain: true),
        new Case("comes from an old release", 8, 9, (6, 5), 0, 7, (10, 9)),
        new Case("comes from bucket 7", 8, 6, (9, 8), 7, 8, (15, 5)),
        new Case("comes from bucket 8", 8, 6, (15, 5), 8, 7, (9, 8)),
        new Case("stays in the bucket, where nothing is questioned", 8, 6, (3, 2), 7, 7, (3, 2)),
        new Case("is far beyond the list", 70, 8, (127, 126), 0, 7, (127, 126)),
    };

    [Theory]
    [MemberData(nameof(Cases))]
    public void The_counters_follow_the_way_that_is_played_on(Case player)
    {
        using var older = Player(player);

        Assert.True(older.Start(), player.Who);
        Assert.Equal((player.Bucket, player.Expected), CountersOf(OlderPlayer.Save.Player));
        Assert.Equal((42, 5_000), (OlderPlayer.Save.Player.CheckPointRealStage, GetSetPlayerDataValues.GetMoney()));

        var revision = OlderPlayer.Save.SaveRevision;
        Assert.Equal((player.Bucket, player.Expected), CountersOf(older.Read().Player));
        Assert.True(older.Start());
        Assert.Equal(revision, OlderPlayer.Save.SaveRevision);
    }

    /// <summary>When the difficulty engine changes its version and with it the way, nobody's way changes in the middle of a table.</summary>
    [Theory]
    [InlineData("is updated to the other way", 7, 0, 1, 8, 3, 0, 7, 1)]
    [InlineData("is in the middle of it", 7, 1, 1, 8, 3, 3, 7, 1)]
    [InlineData("reaches the next table", 7, 1, 2, 8, 3, 3, 8, 1)]
    [InlineData("is taken back", 8, 0, 1, 7, 0, 7, 8, 1)]
    [InlineData("has levels numbered apart from the way", 8, 0, 1, 8, 7, 7, 8, 1)]
    [InlineData("has left the old table", 7, 1, 2, 7, 1, 1, 7, 0)]
    [InlineData("is updated from before there were two ways", 0, 0, 1, 8, 3, 0, 7, 1)]
    [InlineData("is taken back from an unnamed way", 0, 0, 1, 7, 0, 7, 8, 1)]
    public void A_table_is_finished_on_the_way_it_was_begun_on(
        string who, int marker, int oldTable, int table, int bucket, int version, int versionBefore, int expectedMarker, int expectedOldTable)
    {
        var begunOn = marker > 0 ? marker : expectedMarker;
        using var older = Player(new Case(who, 8, 6, begunOn == 7 ? (9, 8) : (15, 5), marker, bucket, default));
        older.Configure += config => config.DDAVersion = version;
        older.Leave(save =>
        {
            save.DDAData.LastAppliedDDAVersion = versionBefore;
            save.Player.GetCurrentLevelValuesVirtual()!.SetCurrentTableNumber(table);
            (save.Player.V0SlotMigrationTable, save.Player.HasCheckPointBucketMigrationRealIndexOffset) = (oldTable, true);
        });

        older.Start();

        var player = OlderPlayer.Save.Player;
        Assert.Equal((expectedMarker, expectedOldTable), (player.AppliedCheckPointBucket, player.V0SlotMigrationTable));
        Assert.Equal(expectedMarker == 7 ? 9 : 15, player.CheckPointStage);
        Assert.Same(BalancesController.Instance.OfBucket(expectedMarker), BalancesController.Instance.GameplayLevelUpBalance);
    }

    [Fact]
    public void Who_has_not_begun_yet_goes_the_way_of_now()
    {
        using var older = new OlderPlayer { Configure = static config => config.CheckPointBucket = 8 };
        older.Leave(static save =>
        {
            save.Player = new();
            save.Player.DeleteLevel(PlayerData.CurrentLevelKey);
        });

        Assert.True(older.Start());

        Assert.Equal((8, (1, 0)), CountersOf(older.Read().Player));
    }

    [Theory]
    [InlineData(0, 7, "MarkerlessBalanceUnproven")]
    [InlineData(0, 5, "UnsupportedActiveBucket")]
    [InlineData(5, 7, "UnsupportedAppliedBucketTransition")]
    public void Counters_that_nobody_can_explain_are_left_alone(int marker, int bucket, string issue)
    {
        using var older = Player(new Case("", 8, 3, (40, 3), marker, bucket, default));

        Assert.False(older.Start());

        Assert.Equal((issue, "Blocked"), (CheckPointBucketMigration.LastPrepareSubType, CheckPointBucketMigration.LastPrepareOutcome));
        Assert.Equal((marker, (40, 3)), CountersOf(older.Read().Player));
    }

    static (int Marker, (int Stage, int Levels)) CountersOf(PlayerData player) =>
        (player.AppliedCheckPointBucket, (player.CheckPointStage, player.LastReachedCheckPointRealStageIndex));

    static OlderPlayer Player(Case player)
    {
        var older = new OlderPlayer(balances => balances.levelUpActivationSCO_Element_SawChain = new() { LevelUpPointsList = chain })
        {
            Configure = config => config.CheckPointBucket = player.Bucket,
        };
        older.Leave(save =>
        {
            var level = save.Player.GetCurrentLevelValuesVirtual()!;
            SetBoard(level, player.Newest, player.Coins);
            if (player.IsBegunAgain)
            {
                level.SlotInitialDatasForCheckpoint = [.. level.Slots.Select(slot => slot.Copy())];
                level.SetInitialLastOpenedVudoValueForCheckpoint(player.Newest);
            }

            (save.Player.CheckPointStage, save.Player.LastReachedCheckPointRealStageIndex) = player.Counters;
            (save.Player.HasAppliedCheckPointBucket, save.Player.AppliedCheckPointBucket) = (player.Marker > 0, player.Marker);
            save.Player.CheckPointRealStage = 42;
        });
        return older;
    }

    static void SetBoard(LevelValuesVirtual level, int newest, int coins)
    {
        level.VudoInfos = [.. Enumerable.Range(0, newest).Select(value => new VudoInfo(value, true, value < newest - 5))];
        level.SetLastOpenedVudoNumberForRecovery(newest);
        level.SetCurrentMoneyAmount(5_000);
        foreach (var slot in level.Slots)
            slot.SetCoins(new());

        for (var i = 0; i < coins; i++)
        {
            level.Slots[0].AddPlacedVudoIndex(newest - 1);
            level.Slots[0].AddVudoUsageTypes(VudoUsageType.InGameVudo);
            level.Slots[0].AddGUID("Null");
        }
    }
}
