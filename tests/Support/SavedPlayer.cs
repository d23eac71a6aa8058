/*
 * Builds a save in memory, without running a game, that holds an open claim or pending conversion
 * for many features at once. Create fills the claim lists in the initializer and then sets what
 * belongs to the player, including the board that Board reads back. The values are fixed, so each
 * call gives the same content in a new object.
 */
using System.Numerics;
using MissionCenter.Controllers;
using Quenmarsh.Calendar;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests;

/// <summary>Makes saves of players who have done a bit of everything.</summary>
public static class SavedPlayer
{
    /// <summary>
    /// A fixed day instead of the clock. It is the same day as the "2026-03-09" in the ancient
    /// adventure claim, so change both together.
    /// </summary>
    static readonly long today = new DateTime(2026, 3, 9).Ticks;

    /// <summary>A player at stage 7, with two coins on the board, something won in every feature, and all conversions pending.</summary>
    public static GameData Create()
    {
        // Some ids repeat the fields beside them and have to match: "lava:monday:noon:2:1:3" is
        // made of the cycle date, end time, mission 2, attempt 1 and stage 3. The old race claim
        // likewise repeats the race, the transaction and the index 1 from its JSON.
        var save = new GameData(1, 1, Vector3.Zero, Vector3.Zero, 1, Vector3.Zero, Vector3.Zero, 1, 1)
        {
            PendingScaledEconomyMigration = new() { MoneyBefore = 10.2f, MoneyAfter = 31 },
            PendingControlMigration = new() { MoneyBefore = 12_360, MoneyAfter = 1_540, CleanupToken = "0123456789abcdef0123456789abcdef" },
            RaceRewards = [new() { RaceId = "space_race", TransactionId = "t", RewardType = "hearth_with_seconds", Count = 60, HeartEndTicks = today }],
            LegacyRaceRewards = [new() { RaceId = "big_race", TransactionId = "t", RewardIndexes = [1], SourceJson = OldRaceClaim }],
            DrillMilestoneClaims = [new() { CycleStartUtcTicks = today, MilestoneTarget = 5, RewardAmount = 100 }],
            LavaQuestClaims = [new() { Id = "lava:monday:noon:2:1:3", CycleDate = "monday", EventEndTime = "noon", MissionId = 2, Attempt = 1, StageIndex = 3 }],
            AncientAdventureClaims = [new() { Id = "ancient:2026-03-09:4:0", EventDay = "2026-03-09", MissionId = 4, StageCount = 3 }],
            MissionChestClaims = [new() { EventId = "week", ChestId = 2, Rewards = [new() { rewardType = RewardType.PackBlue, amount = 1 }], Packs = [ItemName.pack_blue] }],
            SeasonPassClaims = [new() { CycleId = "spring", StepIndex = SeasonPassClaim.BonusBank, Rewards = [new() { VellacorItemType = ItemName.money, RewardAmount = 300 }] }],
            CollectionClaims = [new() { CycleId = "1:0:0:0", SetId = 101, CardIds = [10101], Rewards = [new() { itemName = ItemName.hammer, amount = 1 }] }],
            CalendarClaims = [new() { CycleId = "march", Milestone = 7, Rewards = [new(GiftBoxController.GiftTypes.GOLD, 50)] }],
            DailyBonusClaims = [new() { Id = "daily:hourly:1", DayTicks = today, Amount = 20, TimerEndTicks = today + 1 }],
        };

        save.Player.CheckPointRealStage = 7;
        save.Player.RollingOfferPendingPacks = [new() { DeliveryId = "rolling:1", ItemName = ItemName.pack_green }];
        // The first slot stays empty; the second holds the coins.
        save.Player.SlotVirtuals[GameDataValidation.ActiveCampaignKey] = new LevelValuesVirtual { Slots = [new(), SlotWithTwoCoins()] };
        return save;
    }

    /// <summary>
    /// Looks under the same key that Create writes to.
    /// </summary>
    public static LevelValuesVirtual Board(this GameData save) => save.Player.SlotVirtuals[GameDataValidation.ActiveCampaignKey];

    /// <summary>A claim from before payments were recorded individually. Its first reward is unpaid; the state of the second is unknown.</summary>
    const string OldRaceClaim = """
        {"transactionId":"t","raceId":"big_race","rewards":[{"raceRewardType":"VUDO","count":300},{"raceRewardType":"UNDO","count":1}],"committedRewardIndexes":[1]}
        """;

    /// <summary>
    /// The three lists run in parallel, one entry for each coin: both coins have index 3 and differ
    /// only in their ids, "a" and "b". A further coin needs an entry in each list.
    /// </summary>
    static SlotVirtual SlotWithTwoCoins() => new()
    {
        PlacedVudoIndexes = [3, 3],
        VudoUsageTypes = [VudoUsageType.InGameVudo, VudoUsageType.InGameVudo],
        GUIDList = ["a", "b"],
    };
}
