/*
 * Checks the rules that single sections of a snapshot keep when they are captured, validated or
 * applied to a staged save. Some tests play a level and call Capture, which depends on the global
 * game data; the others build small records by hand and call one validator or converter directly.
 * Bad data are refused with InvalidDataException, wrong use of a capture context with
 * InvalidOperationException. Where several refusals are possible, the message is compared as well,
 * so that the right rule is seen to answer.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using static Game.Tests.Cloud.CapturedProgress;

namespace Game.Tests.Cloud;

public sealed class SectionRuleTests
{
    [Fact]
    public void A_capture_waits_for_an_event_reward_that_only_the_save_knows_of()
    {
        using var level = new PlayedLevel(new PreparedSave(45));
        // The claim is already marked as applied, yet it still holds up the capture as long as it
        // is in the save.
        GlobalVariables.GameData.EventClaims = [new() { Owner = "WinStreakEndless", RunId = "run", Applied = true, MissionEventId = "" }];
        Assert.Equal("An event reward is still being paid.", Assert.Throws<InvalidDataException>(Capture).Message);

        GlobalVariables.GameData.EventClaims.Clear();
        // Passes if it does not throw: with the claim gone, nothing else may hold up the capture.
        Capture();
    }

    [Fact]
    public void A_background_capture_belongs_to_one_copy_of_the_save()
    {
        using var game = Stage.Play();
        var live = GlobalVariables.GameData = new() { Player = new(), SaveRevision = 7 };
        // The live save itself is refused. PrepareDeferred accepts it, but returns a function that
        // has to be given a copy before there is a context.
        Assert.Throws<InvalidOperationException>(() => BackupCaptureContext.Prepare(live, User, "g"));
        var bind = BackupCaptureContext.PrepareDeferred(live, User, "g");
        // The copy must have the revision that the live save had at the preparation, so 8 is
        // refused for 7.
        Assert.Throws<InvalidOperationException>(() => bind(new() { Player = new(), SaveRevision = 8 }));

        var copy = new GameData { Player = new(), SaveRevision = 7 };
        var context = bind(copy);
        context.Begin(copy, User, "g");
        // A context begins only once, even for the same copy, user and capture.
        Assert.Throws<InvalidOperationException>(() => context.Begin(copy, User, "g"));
        Assert.Throws<InvalidOperationException>(() => context.RequireSource(copy, "somebody", "g"));
        // While a grant is running, even the copy that was accepted before is refused.
        GrantInProgress.Run(new object(), () => Assert.Throws<InvalidOperationException>(() => BackupCaptureContext.Prepare(copy, User, "g")));
    }

    [Fact]
    public void Restored_hearts_keep_their_receipts_and_fit_the_devices_cap()
    {
        using var level = new PlayedLevel(new PreparedSave(45));
        NativePurchaseRecord purchase = new() { ProductId = "hearts", TransactionId = "t1", UsesHeartDeliveryReceipts = true };
        // True means that the receipt is new. The same purchase is recorded again at the end,
        // where it must be refused.
        Assert.True(NativeHeartDeliverySave.Record(purchase, 0, amount: 7));
        HeartController.Instance!.SetCurrentHeartAmount(7, 2);
        var snapshot = Capture();

        var staged = new GameData { Player = new(), Settings = GlobalVariables.GameData.Settings };
        // The cap passed here is 5, so the 7 captured hearts come back as 5.
        var hearts = SeasonHeartSnapshot.ApplyToStaged(staged, snapshot, Catalog.SeasonCatalog(), 5, CloudEventClock.CaptureClock, false).Hearts!;
        // The receipts come back as text. Storing it under the key lets ReadAmount and Record work
        // with the restored receipts.
        Preferences.SetText(NativeHeartDeliverySave.Key, hearts.NativeDeliveriesJson!);
        Assert.Equal((5, 5), (hearts.Amount, NativeHeartDeliverySave.ReadAmount(0)));
        // The restored receipt of t1 makes this a repeated delivery, so the larger amount of 9 is
        // not accepted either.
        Assert.False(NativeHeartDeliverySave.Record(purchase, 0, amount: 9));
    }

    /// <summary>
    /// The second and third numbers are the period's window: 10 to 20 and even 20 to 20 pass, 20 to
    /// 10 does not. Numbers must be in their shortest form, so 07 is refused though it equals 7. An
    /// id with a part too few is unknown.
    /// </summary>
    [Theory]
    [InlineData("rolling:-1:0:0:0:0:0:0", null)]
    [InlineData("rolling:7:10:20:1:1:3:0", null)]
    [InlineData("rolling:0:20:20:1:1:37:0", null)]
    [InlineData("rolling:7:20:10:1:1:3:0", "Invalid Rolling period window.")]
    [InlineData("rolling:07:10:20:1:1:3:0", "Noncanonical Rolling delivery identity.")]
    [InlineData("rolling:7:10:20:2:1:3:0", "Unknown Rolling delivery identity; no new identity was generated.")]
    [InlineData("rolling:7:10:20:1:1:3", "Unknown Rolling delivery identity; no new identity was generated.")]
    public void A_waiting_pack_of_the_rolling_offer_needs_a_known_id(string id, string? error)
    {
        var player = new PlayerData { RollingOfferPendingPacks = [new() { DeliveryId = id, ItemName = ItemName.pack_blue }] };
        var thrown = Record.Exception(() => CollectionSnapshotValidation.ValidateRolling(player));
        Assert.Equal(error, (thrown as InvalidDataException)?.Message);
    }

    /// <summary>
    /// Tiers move up where the older model had fewer steps: tier 2 of version 1 and tier 3 of
    /// version 2 both become 4, while version 3 keeps its number. An expected -1 stands for a
    /// refusal, as for tier 3 in version 1 or the unknown version 4.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 1)]
    [InlineData(1, 2, 4)]
    [InlineData(2, 1, 1)]
    [InlineData(2, 3, 4)]
    [InlineData(3, 3, 3)]
    [InlineData(1, 3, -1)]
    [InlineData(4, 0, -1)]
    public void Gold_rush_tiers_of_older_versions_are_converted(int version, int tier, int expected)
    {
        var record = new DrillOfferSaveData { TierModelVersion = version, CurrentTierIndex = tier };
        var isKnown = Record.Exception(() => DrillSnapshotValidation.Migrate(record)) is null;
        Assert.Equal(expected, isKnown ? record.CurrentTierIndex : -1);
    }

    /// <summary>
    /// Occurrences count from 0 among equal targets. All three targets are 2, so occurrence 2 is
    /// the third one, which pays 20 and is not yet in the claimed mask. Occurrence 1 pays 10, so a
    /// reward of 20 does not match it. Cycle 6 is not the running cycle 5.
    /// </summary>
    [Theory]
    [InlineData(5, 2, 20, null)]
    [InlineData(5, 2, 30, "Pending Drill milestone has no matching ladder/receipt.")]
    [InlineData(5, 1, 20, "Pending Drill milestone has no matching ladder/receipt.")]
    [InlineData(6, 2, 20, "Unpaid Drill intent belongs to another cycle.")]
    public void An_unpaid_milestone_must_fit_the_running_gold_rush(long cycle, int occurrence, int reward, string? error)
    {
        var snapshot = new DrillSnapshot
        {
            Source = "canonical",
            Claims = [],
            Data = new()
            {
                TierModelVersion = 3,
                IsCycleActive = true,
                CycleStartUtcTicks = 5,
                CycleEndUtcTicks = 9,
                MilestoneClaimCycleStartUtcTicks = 5,
                Progress = 3,
                ClaimedMilestonesMask = 0b011,
                ActiveTierMilestoneTargets = [2, 2, 2],
                ActiveTierMilestoneRewards = [10, 10, 20],
                PendingMilestoneClaim = new() { CycleStartUtcTicks = cycle, MilestoneTarget = 2, TargetOccurrence = occurrence, RewardAmount = reward },
            },
        };
        Assert.Equal(error, (Record.Exception(() => DrillSnapshotValidation.Validate(snapshot)) as InvalidDataException)?.Message);

        // Once it is paid, the receipt alone counts.
        snapshot.Claims.Add(snapshot.Data.PendingMilestoneClaim);
        // Must not throw for any row, not even for the wrong reward or the other cycle.
        DrillSnapshotValidation.Validate(snapshot);
    }

    [Fact]
    public void Challenge_rows_follow_their_levels_into_a_later_release()
    {
        var (a, b, c, d) = (Level("a", LevelHardnessEnum.Hard), Level("b"), Level("c", LevelHardnessEnum.Epic), Level("d", unlock: 50));
        var source = new ChallengeSnapshotCatalog("1", [a, b]);
        var snapshot = new ChallengeSnapshot
        {
            CatalogHash = source.Hash,
            LevelIds = ["a", "b"],
            Data = new() { ChallangeLevelData = { LevelDatas = [Row(a, played: 3), Row(b, played: 4)] } },
        };
        snapshot.Data.ChallangeLevelData.LevelDatas[0].MarkCompleted();

        // The later catalogue has no level a, so the player's row for it would have nowhere to go,
        // and the whole section is refused.
        Assert.Throws<InvalidDataException>(() => source.MapToCurrent(snapshot, new("2", [c, b, d]), 10));
        // Rows are matched by id and not by place: c is new in front, so a and b move to the
        // second and third place with their 3 and 4 plays. At level 10, c with its unlock level of
        // 5 is open as new, while d with 50 is disabled.
        var rows = source.MapToCurrent(snapshot, new("2", [c, a, b, d]), 10)!.ChallangeLevelData.LevelDatas;
        Assert.Equal([0, 3, 4, 0], rows.Select(static row => row.PlayedCount));
        Assert.Equal(
            [ChallengeLevelTypeEnum.NewChallenge, ChallengeLevelTypeEnum.Complete, ChallengeLevelTypeEnum.None, ChallengeLevelTypeEnum.Disable],
            rows.Select(static row => row.levelProgressEnum));

        static ChallengeSnapshotLevel Level(string id, LevelHardnessEnum hardness = LevelHardnessEnum.Easy, int unlock = 5) =>
            new() { Id = id, UnlockLevel = unlock, CompleteHardLevelToUnlock = 1, Hardness = hardness };

        static ChallengeLevelInfo Row(ChallengeSnapshotLevel level, int played) =>
            new(level.UnlockLevel, played, level.CompleteHardLevelToUnlock, false, level.Hardness, ChallengeLevelTypeEnum.None);
    }

    [Fact]
    public void Cosmetics_follow_their_ids_into_a_later_release()
    {
        // An index counts only within its own type: frame 1 is the second frame here, although the
        // name style comes first in the list.
        var (style, first, second) = (Asset("style", ProfileAssetType.NameStyle), Asset("first", ProfileAssetType.Frame), Asset("second", ProfileAssetType.Frame, isLocked: true));
        var root = new GameData { UserName = "Zoë", FrameIndex = 1 };

        // The older format lists only what was unlocked.
        var unlocks = new UserProfileUnlockSaveData { unlockedIds = ["second"] };
        var section = ProfileSnapshot.Capture(root, new() { Unlocks = unlocks }, new([style, first, second]), User, "g");

        var staged = new GameData { Player = new() };
        var added = Asset("added", ProfileAssetType.Frame, isLocked: true);
        var profile = ProfileSnapshot.Read(section, User, "g");
        var restored = ProfileSnapshot.ApplyToStaged(staged, profile, new([second, added, style, first]), User, "g", section.PayloadSha256);
        // The frame is found by its id, which is now the first frame, so 1 becomes 0. No badge was
        // selected, which gives -1.
        Assert.Equal(("Zoë", 0, -1), (staged.UserName, staged.FrameIndex, staged.BadgeIndex));
        // The states follow the new catalogue's order. Second is open because it was unlocked, and
        // added stays locked, as the snapshot knows nothing of it.
        Assert.Equal([false, true, false, false], restored.Unlocks.assetStates.Select(static state => state.isLocked));
        // This catalogue lacks the selected and unlocked frame, so the profile is refused rather
        // than restored without it.
        Assert.Throws<InvalidDataException>(() => ProfileSnapshot.ApplyToStaged(staged, profile, new([style, first]), User, "g"));

        static ProfileSnapshotCatalogEntry Asset(string id, ProfileAssetType type, bool isLocked = false) => new(id, type, isLocked, false, ProfileAssetGender.None);
    }

    /// <summary>
    /// The first row replaces a part by itself, so the short profile must pass as it stands, with
    /// many members absent. A repeated or unknown member makes it malformed, while a known one of
    /// the wrong type has its own message. The last row locks the very style that is selected.
    /// </summary>
    [Theory]
    [InlineData("\"Version\":1", "\"Version\":1", null)]
    [InlineData("\"Version\":1", "\"Version\":\"1\"", "Invalid profile JSON field type.")]
    [InlineData("\"Version\":1", "\"Version\":1,\"Version\":1", "Malformed profile payload.")]
    [InlineData("\"Version\":1", "\"Version\":1,\"Score\":\"9\"", "Malformed profile payload.")]
    [InlineData("\"Type\":4", "\"Type\":4,\"Level\":true", "Malformed profile payload.")]
    [InlineData("[{\"Id\":\"style\",\"Type\":4}]", "null", "Missing profile JSON assets.")]
    [InlineData("{\"Id\":\"style\",\"Type\":4}", "4", "Invalid profile JSON asset.")]
    [InlineData("\"Type\":4", "\"Type\":\"4\"", "Invalid profile JSON asset field type.")]
    [InlineData("\"Type\":4", "\"Type\":4,\"IsLocked\":true", "Invalid or unavailable profile selection.")]
    public void A_profile_may_lack_members_but_has_no_others(string part, string replacement, string? error)
    {
        const string Profile =
            """{"Version":1,"OwnerUserId":"player","GenerationId":"g","UserName":"Zoë","SelectedNameStyleId":"style","Assets":[{"Id":"style","Type":4}]}""";

        // The text is changed before the section is made, so the section is built from the altered
        // payload and the refusal comes from the profile's own rules.
        var section = SnapshotSection.Present(ProfileSnapshot.OwnerId, "g", Profile.Replace(part, replacement, StringComparison.Ordinal));
        Assert.Equal(error, (Record.Exception(() => ProfileSnapshot.Read(section, User, "g")) as InvalidDataException)?.Message);
    }

    [Fact]
    public void Evidence_that_is_no_JSON_is_refused_with_a_reason()
    {
        // Assert.Throws accepts only the exact type, so a parser's own exception must not get
        // through to the caller.
        Assert.Throws<InvalidDataException>(() => LavaQuest.LavaQuestClaimPersistence.ValidateLegacyEvidence("9:9"));
        Assert.Throws<InvalidDataException>(() => Races.RaceCommon.Scripts.Core.LegacyRaceRewardReview.Validate(
            new() { RaceId = "space_race", TransactionId = "tx", SourceJson = "9:9", RewardIndexes = [0] }));
    }
}
