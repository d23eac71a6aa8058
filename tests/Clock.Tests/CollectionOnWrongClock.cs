/*
 * Plays the card collection for the wrong-clock tests. Begin hands the player complete sets and
 * claims one, which leaves others due. PlayOnWrongClock and Finish both claim whatever is ready,
 * so a reward may be taken in either, and the final text shows whether the totals still agree.
 */
using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.CardPacks;

namespace Game.Tests.Clock;

public sealed class CollectionOnWrongClock : EventOnWrongClock
{
    public override PreparedSave Player => new(45, "Monday 12:00", Gold: 100);

    static CollectionManager Seasons => CollectionManager.Instance!;

    public override void Begin(PlayedLevel level)
    {
        var sets = Season.allSets;
        // The first three sets are owned in full, along with 70 stars. Only the first is claimed
        // below, so two are left for later.
        EnterSeason(album => (album.ownedCardIDs, album.starBalance) = ([.. sets.Take(3).SelectMany(set => set.Cards).Select(card => card.id)], 70));
        Claim(sets[0]);
    }

    public override void PlayOnWrongClock(PlayedLevel level)
    {
        // Sets are claimed before the transition, because Claim reads the current cycle id at the
        // moment it runs.
        Seasons.ReadyToClaimSets.ForEach(Claim);
        if (Seasons.HasPendingOfflineTransition)
            Seasons.TransitionToNextSeason();

        if (!Seasons.CanEnterSeason)
            return;

        Seasons.LeaveWaitingSeason();
        CollectionUIManager.Instance!.AcceptOffer();
        // Entering the season has to bring exactly one pack to open.
        Assert.Equal(1, level.OpenPacks());
    }

    public override string Finish(PlayedLevel level)
    {
        Seasons.ReadyToClaimSets.ForEach(Claim);
        return $"{CollectionClaimPersistence.CurrentCycleId}, entered {Album.IsOfferShown}, over {Seasons.HasPendingOfflineTransition}, "
            + $"{Album.ownedCardIDs.Count} cards, {Album.starBalance} stars, {Album.claimedSetRewardIDs.Count} sets, "
            + $"{GlobalVariables.GameData.CollectionClaims!.Count} claims, {GetSetPlayerDataValues.GetMoney()} gold";
    }

    /// <summary>
    /// Complete runs only if TryClaim succeeds, and a failure of either one fails the test.
    /// </summary>
    static void Claim(CollectionSetData set) =>
        Assert.True(CollectionClaimPersistence.TryClaim(CollectionClaimPersistence.CurrentCycleId, set, out var claim) && CollectionClaimPersistence.Complete(claim));
}
