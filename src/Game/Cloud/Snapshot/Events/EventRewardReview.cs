using LavaQuest;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Vellacor.Endless.LoginReward;
using Races.RaceCommon.Scripts.Core;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// Rewards that were earned before a restore and whose payment the save can't prove. They are held back, so that they aren't paid
/// twice, and the features ask here what is held.
/// </summary>
public static partial class EventRewardReview
{
    const string RaceOwner = "races";
    const string DailyOwner = "daily-rewards";
    const string LavaOwner = "lava-quest";
    const string AdventureOwner = "ancient-adventure";
    const string TransactionSuffix = "_PendingRewardTx";
    const string LoginKey = "LoginReward_PendingReward";
    const string PopupKey = "GiveRewardPopupRewards";
    const string SpinKey = "Spin_UnclaimedPrize";
    const string AdventureKey = "ancient_adventure_save_data";
    const string LavaKey = "LavaQuestJSON";

    /// <summary>The held claims of one race.</summary>
    /// <exception cref="InvalidDataException">The save's list is damaged.</exception>
    public static List<RewardTransaction> RaceTransactions(GameData? root, string? raceId)
    {
        Validate(root?.EventRewardReview);
        if (string.IsNullOrWhiteSpace(raceId))
            return [];

        return [.. ValuesOf(root?.EventRewardReview, RaceOwner, raceId + TransactionSuffix)
            .Select(static value => EventSnapshotJson.Read<RewardTransaction>(value.Text))
            .Where(transaction => transaction.persistenceVersion == 0 && transaction.raceId == raceId)];
    }

    /// <summary>The held claim of one stage, or null.</summary>
    /// <exception cref="InvalidDataException">The save's list is damaged.</exception>
    public static RewardTransaction? FindRaceTransaction(GameData? root, string raceId, string? runId, int stageIndex) =>
        string.IsNullOrWhiteSpace(runId) || stageIndex < 0
            ? null
            : RaceTransactions(root, raceId).Find(transaction => transaction.runId == runId && transaction.stageIndex == stageIndex);

    /// <summary>The login reward of this day is held, so the day isn't offered again.</summary>
    public static bool IsLoginDayHeld(GameData? root, DateTime day) => ValuesOf(root?.EventRewardReview, DailyOwner, LoginKey)
        .Any(value => EventSnapshotJson.Read<LoginPendingSnapshot>(value.Text).DayId == Dates.Write(day, "yyyy-MM-dd"));

    /// <summary>The value holds a reward that may have been paid already.</summary>
    public static bool NeedsReview(EventStorageValue value) => value.Key switch
    {
        "big_race" + TransactionSuffix or "island_race" + TransactionSuffix or "space_race" + TransactionSuffix =>
            EventSnapshotJson.Read<RewardTransaction>(value.Text).persistenceVersion == 0,
        PopupKey or SpinKey => EventSnapshotJson.Read<GiveRewardPopupRewardsSerializable>(value.Text).Rewards is { Count: > 0 },
        LoginKey => true,
        AdventureKey => EventSnapshotJson.Read<AncientAdventureSaveData>(value.Text) is var adventure
            && (adventure.HasPendingReward || EventPayloads.AncientMatchIsComplete(adventure)),
        LavaKey => EventSnapshotJson.Read<LavaQuestSave>(value.Text)._lavaQuestState
            is LavaQuestStates.Completed or LavaQuestStates.ShowRewards or LavaQuestStates.StageComplete,
        _ => false,
    };

    /// <summary>A claim in the save pays the adventure's waiting reward.</summary>
    public static bool HasAncientClaim(EventStorageValue value, EventOwnerSnapshot owner) =>
        value is { Key: AdventureKey, State: SnapshotSectionState.Present }
        && EventSnapshotJson.Read<AncientAdventureSaveData>(value.Text) is { HasPendingReward: true } adventure
        && owner.AncientClaims?.Exists(claim =>
            claim.Id == AncientAdventureClaimPersistence.Identity(adventure.LastEventDay, adventure.AnalyticsMissionID, adventure.CurrentStageIndex)
            && claim.Amount == adventure.PendingRewardAmount
            && claim.TileType == adventure.PendingRewardTileType
            && claim.StageCount == adventure.StageRewardsClaimed.Count) == true;

    /// <summary>The value is what <see cref="InhibitReplay"/> left of one in the list.</summary>
    public static bool IsAlreadyHeld(EventStorageValue value, IEnumerable<EventRewardReviewEvidence> held)
    {
        Func<string?, string>? withoutMark = value.Key switch
        {
            LavaKey when EventSnapshotJson.Read<LavaQuestSave>(value.Text).LegacyRewardHeld => static text => MarkLavaQuest(text, isHeld: false),
            AdventureKey when EventSnapshotJson.Read<AncientAdventureSaveData>(value.Text).CatalogRequiresReview =>
                static text => MarkAdventure(text, isHeld: false),
            _ => null,
        };
        return withoutMark is not null
            && ValuesOf(held, value.Key == LavaKey ? LavaOwner : AdventureOwner, value.Key!)
                .Any(known => withoutMark(known.Text) == withoutMark(value.Text));
    }

    /// <summary>Takes the reward out of a value, so that its feature doesn't pay it.</summary>
    public static void InhibitReplay(EventStorageValue value)
    {
        switch (value.Key)
        {
            case AdventureKey:
                value.Text = MarkAdventure(value.Text, isHeld: true);
                break;
            case LavaKey:
                value.Text = MarkLavaQuest(value.Text, isHeld: true);
                break;
            default:
                (value.State, value.Text, value.DateCulture) = (SnapshotSectionState.Missing, null, null);
                break;
        }
    }

    static string MarkLavaQuest(string? text, bool isHeld)
    {
        var quest = EventSnapshotJson.Read<LavaQuestSave>(text);
        quest.LegacyRewardHeld = isHeld;
        return EventSnapshotJson.Serialize(quest);
    }

    static string MarkAdventure(string? text, bool isHeld)
    {
        var adventure = EventSnapshotJson.Read<AncientAdventureSaveData>(text);
        adventure.CatalogRequiresReview = isHeld;
        return EventSnapshotJson.Serialize(adventure);
    }

    static IEnumerable<EventStorageValue> ValuesOf(IEnumerable<EventRewardReviewEvidence>? held, string owner, string key) =>
        (held ?? []).Where(evidence => evidence.OwnerId == owner)
            .Select(static evidence => EventSnapshotJson.Read<EventStorageValue>(evidence.PayloadJson))
            .Where(value => value.Key == key);
}
