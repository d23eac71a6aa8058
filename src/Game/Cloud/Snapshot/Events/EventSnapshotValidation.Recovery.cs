/*
 * Fills the restore's recovery list with the ids of claims that aren't finished and with markers
 * for stored rewards that need a review or a conversion. It pays and changes nothing else. The
 * events it looks up must be in the dictionary with their claim lists filled, as they are once
 * Validate has accepted them.
 */
using LavaQuest;
using Quenmarsh.AncientAdventure;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

public static partial class EventSnapshotValidation
{
    /// <summary>Lists what a restore still has to pay, to review or to convert.</summary>
    /// <param name="owners">Every event by its id.</param>
    public static void Recovery(IReadOnlyDictionary<string, EventOwnerSnapshot> owners, EventSnapshotRestore restore)
    {
        var required = restore.RequiredRecovery;
        if (restore.Dates.Exists(static date => date.DateOnly) || restore.Values.Exists(static value => value.DateCulture is not null))
            required.Add("bind-source-calendar-clock");

        required.AddRange(owners["daily-rewards"].DailyClaims!.Where(static claim => !claim.Applied).Select(static claim => claim.Id));
        // An applied calendar claim stays listed until it has also been presented and holds no
        // more packs.
        required.AddRange(owners["calendar"].CalendarClaims!
            .Where(static claim => !claim.Applied || !claim.PresentationCompleted || claim.Packs is { Count: > 0 })
            .Select(static claim => claim.DeliveryId));
        required.AddRange(owners["missions"].MissionClaims!
            .Where(static claim => !claim.Applied || claim.Packs is { Count: > 0 })
            .Select(static claim => claim.DeliveryId));
        required.AddRange(owners["races"].RaceClaims!.Where(static claim => !claim.Applied).Select(HeartUtcState.RaceId));
        required.AddRange(owners["ancient-adventure"].AncientClaims!.Where(static claim => !claim.Applied).Select(static claim => claim.Id));
        required.AddRange(owners["lava-quest"].LavaClaims!.Where(static claim => !claim.Applied).Select(static claim => claim.Id));

        if (Present(owners["calendar"], "Calendar_PendingClaim") is not null)
            required.Add("calendar-pending");

        // Race transactions are listed by key, whatever their delivery state.
        required.AddRange(owners["races"].Values!.Where(IsTransaction).Select(static value => value.Key!));
        if (Present(owners["reward-popup"], "GiveRewardPopupRewards") is { } popup && EventRewardReview.NeedsReview(popup))
            required.Add("review:reward-popup:no-delivery-proof");

        if (Present(owners["daily-rewards"], "LoginReward_PendingReward") is not null)
            required.Add("review:login-pending:cross-owner-heart-proof");

        // The marker is added only without a matching root claim. Such a claim, if not applied, is
        // already listed above by its id.
        if (Present(owners["ancient-adventure"], "ancient_adventure_save_data") is { } adventure
            && EventRewardReview.NeedsReview(adventure) && !EventRewardReview.HasAncientClaim(adventure, owners["ancient-adventure"]))
            required.Add("review:ancient-adventure:pending-reward");

        // Both conditions must hold: a completed stage in a save with persistence version 0. A
        // later version adds no marker.
        if (Present(owners["lava-quest"], "LavaQuestJSON") is { } quest
            && EventSnapshotJson.Read<LavaQuestSave>(quest.Text) is { RewardPersistenceVersion: 0, _lavaQuestState: LavaQuestStates.StageComplete })
            required.Add("review:lava-quest:pending-reward");
    }
}
