/*
 * Checks how saved checkpoint counters are carried over when the active progression, called a
 * bucket, differs from the one the save was played in. Player leaves a save with a chosen board,
 * counters and marker, and sets the active bucket; Start then loads and migrates it. The tests
 * compare the save in memory and, through Read, the one on disk. They also cover tables that are
 * finished in their old bucket, a full disk and counters that fit no bucket. The static
 * LastPrepareSubType and LastPrepareOutcome tell why a start was recovered or blocked.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Migration;

namespace Game.Tests.Migration;

/// <summary>Saves whose counters belong to another progression than the active one.</summary>
public sealed class CheckPointMigrationTests
{
    /// <summary>Bucket 7 completes a level with one coin of a value and with seven. Here bucket 8 does with five, and has two smaller steps around it.</summary>
    static readonly List<LevelUpPoints> chain = [.. Enumerable.Range(4, 48).Select(value => new LevelUpPoints
    {
        VudoNumber = value,
        PointsList = [new() { PointNumber = 2 }, new() { PointNumber = 5, IsRealCheckPoint = true }, new() { PointNumber = 8 }],
    })];

    /// <summary>A save and its expected counters. The level number and the gold never change.</summary>
    /// <param name="Newest">The newest coin value on the board, and <paramref name="Coins"/> how many there are.</param>
    /// <param name="Counters">The next checkpoint, and the number of levels before it.</param>
    /// <param name="Marker">The saved bucket; 0 for a save without a marker.</param>
    /// <param name="Bucket">The active bucket.</param>
    /// <param name="IsRestarted">The player went back to the last level's end.</param>
    public sealed record Case(string Name, int Newest, int Coins, (int, int) Counters, int Marker, int Bucket, (int, int) Expected, bool IsRestarted = false);

    /// <summary>
    /// In bucket 8 the value 8 is the fifth entry, after four entries of three steps each. Three
    /// coins pass only its first step: 13 steps are done, the next is 14, and 4 levels (values 4 to
    /// 7) are complete. Six coins also pass the step at 5, which gives (15, 5). In the bucket 7
    /// cases the next checkpoint is one above the number of levels.
    /// </summary>
    public static TheoryData<Case> Cases => new()
    {
        new Case("started in this bucket", 8, 3, (9, 8), 0, 7, (9, 8)),
        new Case("lost some coins since the last checkpoint", 8, 3, (15, 5), 0, 8, (15, 5)),
        new Case("restarted a level", 8, 5, (17, 5), 0, 8, (17, 5), IsRestarted: true),
        new Case("started in the other bucket", 8, 3, (14, 4), 0, 7, (9, 8)),
        new Case("restarted a level of the other bucket", 8, 5, (17, 5), 0, 7, (9, 8), IsRestarted: true),
        new Case("comes from an old release", 8, 9, (6, 5), 0, 7, (10, 9)),
        new Case("comes from bucket 7", 8, 6, (9, 8), 7, 8, (15, 5)),
        new Case("comes from bucket 8", 8, 6, (15, 5), 8, 7, (9, 8)),
        new Case("stays in its bucket unchecked", 8, 6, (3, 2), 7, 7, (3, 2)),
        new Case("is far beyond the list", 70, 8, (127, 126), 0, 7, (127, 126)),
    };

    /// <summary>
    /// Without a marker, the bucket has to be found by comparing the counters with the board.
    /// Counters may be ahead of the coins, as (15, 5) with three coins, and then stay. If the
    /// marker equals the active bucket, even (3, 2) is kept, although six coins of value 8 would
    /// give (9, 8).
    /// </summary>
    [Theory]
    [MemberData(nameof(Cases))]
    public void Counters_are_aligned_with_the_active_bucket(Case player)
    {
        using var older = Player(player);

        Assert.True(older.Start(), player.Name);
        Assert.Equal((player.Bucket, player.Expected), CountersOf(OlderPlayer.Save.Player));
        // Player sets the level number to 42 and SetBoard the gold to 5,000; aligning the counters
        // must touch neither.
        Assert.Equal((42, 5_000), (OlderPlayer.Save.Player.CheckPointRealStage, GetSetPlayerDataValues.GetMoney()));

        // A second start finds nothing to migrate, so it must not write the save again and raise
        // the revision.
        var revision = OlderPlayer.Save.SaveRevision;
        Assert.Equal((player.Bucket, player.Expected), CountersOf(older.Read().Player));
        Assert.True(older.Start());
        Assert.Equal(revision, OlderPlayer.Save.SaveRevision);
    }

    /// <summary>A new difficulty version never changes the progression in the middle of a table.</summary>
    [Theory]
    [InlineData("is updated to the other bucket", 7, 0, 1, 8, 3, 0, 7, 1)]
    [InlineData("is in the middle of it", 7, 1, 1, 8, 3, 3, 7, 1)]
    [InlineData("reaches the next table", 7, 1, 2, 8, 3, 3, 8, 1)]
    [InlineData("is rolled back", 8, 0, 1, 7, 0, 7, 8, 1)]
    [InlineData("has a drifted level number", 8, 0, 1, 8, 7, 7, 8, 1)]
    [InlineData("has left the old table", 7, 1, 2, 7, 1, 1, 7, 0)]
    [InlineData("is updated from before buckets existed", 0, 0, 1, 8, 3, 0, 7, 1)]
    [InlineData("is rolled back without a marker", 0, 0, 1, 7, 0, 7, 8, 1)]
    public void A_table_is_finished_in_the_bucket_it_was_started_in(
        string name, int marker, int oldTable, int table, int bucket, int version, int versionBefore, int expectedMarker, int expectedOldTable)
    {
        // A save without a marker gets the counters of the bucket it is expected to be assigned
        // to. Both pairs describe the same board, six coins of value 8. For example, marker 7 with
        // bucket 8 active stays 7 during table 1, and that table is recorded; with table 1
        // recorded and table 2 current, the marker becomes 8.
        var begunOn = marker > 0 ? marker : expectedMarker;
        using var older = Player(new Case(name, 8, 6, begunOn == 7 ? (9, 8) : (15, 5), marker, bucket, default));
        // Adds to the delegate that Player has set, so the bucket is still configured as well.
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
        // The balance in use has to follow the applied bucket, not the configured one, or the
        // counters would be read against the wrong list.
        Assert.Same(BalancesController.Instance.OfBucket(expectedMarker), BalancesController.Instance.GameplayLevelUpBalance);
    }

    [Fact]
    public void A_player_at_the_start_gets_the_active_bucket()
    {
        using var older = new OlderPlayer { Configure = static config => config.CheckPointBucket = 8 };
        older.Leave(static save =>
        {
            // A new player without a current level has no board to compare, so the counters start
            // at (1, 0) in the active bucket.
            save.Player = new();
            save.Player.DeleteLevel(PlayerData.CurrentLevelKey);
        });

        Assert.True(older.Start());

        Assert.Equal((8, (1, 0)), CountersOf(older.Read().Player));
    }

    [Theory]
    [InlineData(7, 8)]
    [InlineData(8, 7)]
    [InlineData(0, 7)]
    public void Without_the_board_of_its_start_a_table_is_finished_in_its_bucket(int marker, int bucket)
    {
        // The markerless case gets bucket 8 counters while 7 is active, so keeping 8 can't come
        // from the configuration.
        var (begunOn, counters) = marker == 7 ? (7, (9, 8)) : (8, (15, 5));
        using var older = Player(new Case("", 8, 6, counters, marker, bucket, default));
        // Removes the board the table began with, both its slots and its newest value. The current
        // board alone doesn't allow a change of bucket.
        older.Leave(static save =>
        {
            var level = save.Player.GetCurrentLevelValuesVirtual()!;
            (level.SlotInitialDatas, level.InitialLastOpenedVudoValue) = ([], 0);
        });
        // The second start meets the save left by the first and must come to the same result
        // instead of switching then.
        for (var start = 0; start < 2; start++)
        {
            Assert.True(older.Start());
            Assert.Equal((begunOn, counters), CountersOf(OlderPlayer.Save.Player));
            Assert.Same(BalancesController.Instance.OfBucket(begunOn), BalancesController.Instance.GameplayLevelUpBalance);
            Assert.Equal("BoardFingerprintUnavailable Recovered", $"{CheckPointBucketMigration.LastPrepareSubType} {CheckPointBucketMigration.LastPrepareOutcome}");
        }
    }

    [Fact]
    public void An_unexpected_error_is_recorded()
    {
        // The null entry makes reading the bucket 8 list fail inside the migration. The start has
        // to report this as blocked instead of throwing.
        using var older = new OlderPlayer(static balances => balances.levelUpActivationSCO_Element_SawChain = new() { LevelUpPointsList = [null!] })
        {
            Configure = static config => config.CheckPointBucket = 8,
        };
        older.Leave(static _ => { });
        Assert.False(older.Start());
        Assert.Equal("UnexpectedMigrationException Blocked", $"{CheckPointBucketMigration.LastPrepareSubType} {CheckPointBucketMigration.LastPrepareOutcome}");
    }

    [Fact]
    public void On_a_full_disk_a_new_version_starts_like_any_other_and_is_written_later()
    {
        using var older = Player(new Case("", 8, 6, (9, 8), Marker: 7, Bucket: 8, default));
        // Kept in a local because the lambda below replaces Configure; calling the property from
        // there would call the lambda itself without end.
        var setBucket = older.Configure!;
        older.Configure = config =>
        {
            setBucket(config);
            config.DDAVersion = 3;
        };
        var disk = new TestDisk { IsFull = true };
        older.Disk = disk;

        Assert.True(older.Start());
        Assert.Equal((8, (15, 5)), CountersOf(OlderPlayer.Save.Player));
        // Nothing could be written, so the disk still has marker 7 while the game already plays
        // with 8.
        Assert.Equal(7, older.Read().Player.AppliedCheckPointBucket);

        disk.IsFull = false;
        // No save is requested here: with room on the disk again, three seconds of play are enough
        // for the delayed write.
        older.Game.Advance(3);
        var saved = older.Read();
        // Version, marker and counters must arrive together; a new marker beside old counters
        // would be taken as already aligned.
        Assert.Equal((3, 8, (15, 5)), (saved.DDAData.LastAppliedDDAVersion, saved.Player.AppliedCheckPointBucket, (saved.Player.CheckPointStage, saved.Player.LastReachedCheckPointRealStageIndex)));
        Assert.NotNull(saved.MigrationSourceFingerprint);
    }

    /// <summary>
    /// Three coins of value 8 mean (9, 8) in bucket 7 and (14, 4) in bucket 8, so (40, 3) fits
    /// neither. Bucket 5 is refused both as the active one and as the saved one.
    /// </summary>
    [Theory]
    [InlineData(0, 7, "MarkerlessBalanceUnproven")]
    [InlineData(0, 5, "UnsupportedActiveBucket")]
    [InlineData(5, 7, "UnsupportedAppliedBucketTransition")]
    public void Unexplained_counters_block_the_start_and_stay_unchanged(int marker, int bucket, string issue)
    {
        using var older = Player(new Case("", 8, 3, (40, 3), marker, bucket, default));

        Assert.False(older.Start());

        Assert.Equal((issue, "Blocked"), (CheckPointBucketMigration.LastPrepareSubType, CheckPointBucketMigration.LastPrepareOutcome));
        Assert.Equal((marker, (40, 3)), CountersOf(older.Read().Player));
    }

    static (int Marker, (int Stage, int Levels)) CountersOf(PlayerData player) =>
        (player.AppliedCheckPointBucket, (player.CheckPointStage, player.LastReachedCheckPointRealStageIndex));

    /// <summary>
    /// Replaces only the bucket 8 list by the chain above and leaves the save on disk without
    /// starting the game. Callers can still change Configure, Disk or the save before Start.
    /// </summary>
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
            // The board must be set before this, since a restarted level is one whose checkpoint
            // slots are copies of the current slots.
            if (player.IsRestarted)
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
        // Coin values are stored from zero: newest 8 gives the entries 0 to 7, and the coins
        // placed below have index 7.
        level.VudoInfos = [.. Enumerable.Range(0, newest).Select(value => new VudoInfo(value, true, value < newest - 5))];
        level.SetLastOpenedVudoNumberForRecovery(newest);
        level.SetCurrentMoneyAmount(5_000);
        // Empties the slots first, so that the coins added to slot 0 are the only ones that count.
        foreach (var slot in level.Slots)
            slot.SetCoins(new());

        for (var i = 0; i < coins; i++)
        {
            // Index, usage type and GUID are parallel lists, so a coin needs one entry in each.
            level.Slots[0].AddPlacedVudoIndex(newest - 1);
            level.Slots[0].AddVudoUsageTypes(VudoUsageType.InGameVudo);
            level.Slots[0].AddGUID("Null");
        }
    }
}
