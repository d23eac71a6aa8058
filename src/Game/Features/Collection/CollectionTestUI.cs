/*
 * Adds a settings entry and a debug section whose buttons change the collection's save directly or
 * open its screens. The buttons that complete sets or add stars edit the current data, save it,
 * and only then raise the event that tells listeners about it. Marking a set as claimed here just
 * writes its id to the save and calls no payout code.
 */
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Collection;

/// <summary>The collection's buttons on the developer panel.</summary>
static class CollectionTestUI
{
    const int TestStars = 500;

    static CollectionSaveManager Save => CollectionSaveManager.Instance!;

    /// <summary>
    /// Empty when no season runs, which leaves the completing buttons nothing to do.
    /// </summary>
    static List<CollectionSetData> Sets => CollectionManager.Instance?.ActiveSeason?.allSets ?? [];

    public static void Install(Scene scene)
    {
        LiveopsSettingsPanel.Register(scene, new("Collection", 2) { IsActive = static config => config.CollectionSetup?.isCollectionActive }, ForceOffer);
        scene.DebugSection("Collection")
            .Info(Describe)
            .Button("Clear save data", ClearSaveData)
            .Button("Add 500 stars", Add500Stars)
            .Button("Complete season", static () => CompleteSets(leaveFirstUnclaimed: false))
            .Button("Complete next set", CompleteNextSet)
            .Button("Complete all but first set", static () => CompleteSets(leaveFirstUnclaimed: true))
            .Button("Open brown pack", static () => OpenPack(ItemName.pack_brown))
            .Button("Open blue pack", static () => OpenPack(ItemName.pack_blue))
            .Button("Open green pack", static () => OpenPack(ItemName.pack_green))
            .Button("Open purple pack", static () => OpenPack(ItemName.pack_purple))
            .Button("Open legend pack", static () => OpenPack(ItemName.pack_legend));
    }

    static string Describe() =>
        $"Season {Save.CurrentData.activeSeasonID}, loop {Save.CurrentData.currentLoopIndex}: "
        + $"{Save.CurrentData.ownedCardIDs.Count} cards, {Save.CurrentData.starBalance} stars";

    /// <summary>
    /// Without a season it only logs. Before the offer was shown it opens the offer, and afterwards
    /// it marks the collection as offered and then acts as a click on the footer button.
    /// </summary>
    static void ForceOffer()
    {
        if (CollectionManager.Instance?.ActiveSeason is null)
        {
            DeveloperLog.Skipped("Collection force offer skipped. Active collection season is missing.");
        }
        else if (!Save.CurrentData.IsOfferShown)
        {
            CollectionUIManager.Instance?.ShowOfferCanvas();
        }
        else
        {
            LiveOpsStagedUnlockGate.MarkCollectionOffered();
            MainPageFooterUIController.Instance?.OnClickCollectionButton();
        }
    }

    static void ClearSaveData()
    {
        Save.ClearSaveData();
        CollectionUIManager.Instance?.ShowOfferCanvas();
        UserProfileUnlockRuntimeController.Instance?.ResetUnlockSave();
    }

    static void Add500Stars()
    {
        Save.CurrentData.starBalance += TestStars;
        Save.SaveData();
        CollectionEventTypes.DUPLICATE_CONVERTED.Raise(TestStars);
    }

    /// <summary>
    /// Gives all cards of the season and marks its sets claimed, which makes the grand prize ready
    /// unless that is claimed already. With leaveFirstUnclaimed the first set is ready to claim
    /// instead, and its claim is the last step before the grand prize.
    /// </summary>
    static void CompleteSets(bool leaveFirstUnclaimed)
    {
        if (Sets.Count == 0)
            return;

        Sets.ForEach(AddCards);
        var data = Save.CurrentData;
        data.claimedSetRewardIDs = [.. data.claimedSetRewardIDs.Union(Sets.Select(static set => set.setID))];
        // Union has left each id once, so one Remove is enough, even if the set was claimed
        // before.
        if (leaveFirstUnclaimed)
            data.claimedSetRewardIDs.Remove(Sets[0].setID);

        Save.SaveData();
        CollectionEventTypes.CARD_RECEIVED.Raise();
        CollectionEventTypes.SET_COMPLETED.Raise();
    }

    /// <summary>
    /// Fills the first set that is neither complete nor claimed. With set 1 complete and none
    /// claimed, set 2 gets its cards and stays unclaimed, so its reward can be collected.
    /// </summary>
    static void CompleteNextSet()
    {
        var open = Sets.Except(CollectionManager.Instance!.CompletedSets);
        if (open.FirstOrDefault(static set => !Save.CurrentData.claimedSetRewardIDs.Contains(set.setID)) is not { } next)
            return;

        AddCards(next);
        Save.SaveData();
        CollectionEventTypes.SET_COMPLETED.Raise(next);
    }

    /// <summary>
    /// Union keeps the cards already owned and adds none twice, so a half-filled set gains just its
    /// missing cards.
    /// </summary>
    static void AddCards(CollectionSetData set) =>
        Save.CurrentData.ownedCardIDs = [.. Save.CurrentData.ownedCardIDs.Union(set.Cards.Select(static card => card.id))];

    static void OpenPack(ItemName pack) => CollectionUIManager.Instance?.OnPackOpeningDirectly(CollectionPackData.Of(pack));
}
