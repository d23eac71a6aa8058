namespace Quenmarsh.Collection;

/// <summary>What the album's screens read from the running season and the save.</summary>
static class AlbumState
{
    public static CollectionSeasonData? Season => CollectionManager.Instance?.ActiveSeason;

    public static CollectionSaveManager Saves => CollectionSaveManager.Instance!;

    public static CollectionSaveData Save => Saves.CurrentData;

    extension(CollectionCardInfo card)
    {
        public bool IsOwned => Saves.HasCard(card.id);

        public bool IsUnseen => Save.unseenCardIDs.Contains(card.id);
    }

    extension(CollectionSetData set)
    {
        public int OwnedCount => set.Cards.Count(card => card.IsOwned);

        /// <summary>A claimed set has also earned its special coin.</summary>
        public bool IsClaimed => Save.claimedSetRewardIDs.Contains(set.setID);

        public bool HasUnseenCoin => set.IsClaimed && !Save.seenSpecialVudoIDs.Contains(set.setID);
    }
}
