/*
 * Checks how pending event rewards without sufficient proof are taken out of a snapshot and kept
 * as a list of evidence. Value serializes a record under its storage key, Owner wraps it for one
 * event, and Restore hands the owners to EventRewardReview.Quarantine. That call also changes the
 * passed values in place, so the tests look at both the returned list and the values they built.
 * The last test alters single pieces of evidence and expects Validate to refuse them.
 */
using LavaQuest;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;
using Quenmarsh.Vellacor.Endless.LoginReward;
using Races.RaceCommon.Scripts.Core;

namespace Game.Tests.Cloud;

public sealed class EventRewardReviewTests
{
    const string Generation = "generation";

    /// <summary>
    /// The same day as the DayId of the login rewards below, and the source clock of each owner.
    /// </summary>
    static readonly DateTime loginDay = new(2026, 3, 9, 8, 0, 0, DateTimeKind.Unspecified);

    readonly EventSnapshotCatalog catalog = EventValueTests.Catalog();

    [Fact]
    public void Holds_back_unproven_rewards_and_tells_their_features()
    {
        // persistenceVersion is left at its default here; the transaction in the next test sets it
        // to 1 and is not held.
        var race = Value("space_race_PendingRewardTx", new RewardTransaction
        {
            transactionId = "tx", raceId = "space_race", runId = "run", stageIndex = 2, timestampUtcTicks = 1,
            rewards = [new() { raceRewardType = "VUDO", count = 5 }],
        });
        var login = Value("LoginReward_PendingReward", new LoginPendingSnapshot { DayId = "2026-03-09", RewardType = "Gold", Amount = 5 });
        var popup = Value("GiveRewardPopupRewards", new GiveRewardPopupRewardsSerializable { Rewards = [new() { ItemName = ItemName.hammer, Amount = 1 }] });
        var lava = Value("LavaQuestJSON", new LavaQuestSave { _lavaQuestState = LavaQuestStates.StageComplete });
        var adventure = Value("ancient_adventure_save_data", new AncientAdventureSaveData { HasPendingReward = true, PendingRewardAmount = 100 });

        var save = new GameData
        {
            EventRewardReview = Restore(
                Owner("races", race), Owner("daily-rewards", login), Owner("reward-popup", popup), Owner("lava-quest", lava),
                Owner("ancient-adventure", adventure)),
        };

        Assert.Equal(5, save.EventRewardReview.Count);
        // These three values are removed outright. Lava Quest and Ancient Adventure keep theirs,
        // since it holds more than the reward, and get a flag instead.
        Assert.All([race, login, popup], static value => Assert.Equal(SnapshotSectionState.Missing, value.State));
        Assert.True(EventSnapshotJson.Read<LavaQuestSave>(lava.Text).LegacyRewardHeld);
        Assert.True(EventSnapshotJson.Read<AncientAdventureSaveData>(adventure.Text).CatalogRequiresReview);

        // A held transaction is found by race, run and stage together, so stage 1 of the same run
        // finds nothing.
        Assert.Equal("tx", EventRewardReview.FindRaceTransaction(save, "space_race", "run", 2)?.transactionId);
        Assert.Null(EventRewardReview.FindRaceTransaction(save, "space_race", "run", 1));
        Assert.Empty(EventRewardReview.RaceTransactions(save, "big_race"));
        Assert.True(EventRewardReview.IsLoginDayHeld(save, loginDay));
        Assert.False(EventRewardReview.IsLoginDayHeld(save, loginDay.AddDays(1)));

        // The next snapshot carries the list and the neutral values.
        var lavaAgain = Owner("lava-quest", lava);
        // The five carried entries come back as five: the neutral Lava value does not add a sixth.
        lavaAgain.RewardReviews = save.EventRewardReview;
        Assert.Equal(5, Restore(lavaAgain).Count);
    }

    [Fact]
    public void Leaves_rewards_that_are_proven_or_paid_by_a_claim()
    {
        // Each of these passes for its own reason: a versioned transaction, a popup without
        // rewards, a Lava state other than StageComplete, and an adventure reward covered by a
        // claim.
        var race = Value(
            "space_race_PendingRewardTx",
            new RewardTransaction { persistenceVersion = 1, transactionId = "tx", raceId = "space_race", timestampUtcTicks = 1 });
        var popup = Value("GiveRewardPopupRewards", new GiveRewardPopupRewardsSerializable());
        var lava = Value("LavaQuestJSON", new LavaQuestSave { _lavaQuestState = LavaQuestStates.ShowRewards });
        var adventure = Value(
            "ancient_adventure_save_data",
            new AncientAdventureSaveData { HasPendingReward = true, PendingRewardAmount = 100, LastEventDay = "2026-03-09" });
        var claimed = Owner("ancient-adventure", adventure);
        // The claim covers the pending reward through the day in its Id and the equal amount of
        // 100.
        claimed.AncientClaims = [new() { Id = "ancient:2026-03-09:0:0", Amount = 100, StageCount = 3 }];

        Assert.Empty(Restore(Owner("races", race), Owner("reward-popup", popup), Owner("lava-quest", lava), claimed));

        // With 50 claimed against 100 pending, the claim no longer proves the payment and the
        // reward is held.
        claimed.AncientClaims[0].Amount = 50;
        Assert.Single(Restore(claimed));
    }

    [Fact]
    public void Refuses_a_list_that_was_changed()
    {
        var held = Restore(Owner("daily-rewards", Value("LoginReward_PendingReward", new LoginPendingSnapshot { DayId = "2026-03-09", RewardType = "Gold" })));
        // The same digits in upper case are refused, so the hash is compared by case.
        Refuses("Invalid event reward review provenance.", static evidence => evidence.EvidenceSha256 = evidence.EvidenceSha256!.ToUpperInvariant());
        Refuses("Invalid event reward review provenance.", static evidence => evidence.PayloadJson += " ");
        Refuses("Event reward review was changed or duplicated.", static evidence =>
        {
            // Both hashes are computed anew, the evidence hash last so that it covers the changes.
            // The provenance check then passes and a later one must notice the altered payload.
            evidence.PayloadJson += " ";
            evidence.PayloadSha256 = SnapshotSection.Present("", "", evidence.PayloadJson).PayloadSha256;
            evidence.EvidenceSha256 = EventRewardReview.EvidenceHash(evidence);
        });
        Refuses("Retained event reward belongs to another owner or catalog.", static evidence =>
        {
            // The payload stays intact, but its login key does not belong to the races owner.
            evidence.OwnerId = "races";
            evidence.EvidenceSha256 = EventRewardReview.EvidenceHash(evidence);
        });

        void Refuses(string error, Action<EventRewardReviewEvidence> change)
        {
            // Works on a copy, so that each case starts from the evidence as it was held.
            var changed = EventSnapshotJson.Copy(held[0]);
            change(changed);
            Assert.Equal(error, Assert.Throws<InvalidDataException>(() => EventRewardReview.Validate([changed])).Message);
        }
    }

    static EventStorageValue Value(string key, object record) =>
        new() { Key = key, State = SnapshotSectionState.Present, Text = EventSnapshotJson.Serialize(record) };

    static EventOwnerSnapshot Owner(string id, EventStorageValue value) => new()
    {
        OwnerId = id, OwnerUserId = "player", GenerationId = Generation, SourceClockUtcTicks = loginDay.Ticks, Values = [value],
    };

    /// <summary>
    /// Owners are keyed by OwnerId, so passing the same ID twice throws in ToDictionary. Each owner
    /// gets a section of the same generation, with an empty object as payload.
    /// </summary>
    List<EventRewardReviewEvidence> Restore(params EventOwnerSnapshot[] owners) => EventRewardReview.Quarantine(
        owners.ToDictionary(static owner => owner.OwnerId!), catalog.Build,
        Array.ConvertAll(owners, static owner => SnapshotSection.Present(owner.OwnerId!, Generation, "{}")), catalog);
}
