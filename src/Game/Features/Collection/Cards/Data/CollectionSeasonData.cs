/*
 * Combines a season's authored sets and names with the player's loop index from the save and the
 * rewards from the remote config. The Active members pass CurrentLoopIndex to the Get methods,
 * which choose between the base value and _loopOverride, so nothing is cached and a change of loop
 * shows at the next read. AutoAssignAllIDs must run before anything looks up cards by id. Rewards
 * and costs come out empty, null or 0 while the config isn't loaded.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>A season of the card collection. Its getters answer for the base season or its loop, whichever the player is in.</summary>
public sealed class CollectionSeasonData
{
    /// <summary>
    /// Ids stay unique with at most 100 sets in a season: the 101st set of season 1 would get 201,
    /// the first id of season 2.
    /// </summary>
    const int SetIdsPerSeason = 100;
    /// <summary>
    /// The same limit holds for cards: the 101st card of set 101 would get 10201, the first id of
    /// set 102.
    /// </summary>
    const int CardIdsPerSet = 100;

    /// <summary>Also the theme number in analytics.</summary>
    public int seasonID;

    public string _seasonName = "";
    public string _badgeName = "";
    public string _badgeID = "";
    public string _specialVudoName = "";
    public SeasonLoopOverrideData? _loopOverride;
    public SeasonLook look = new();

    /// <summary>In album order.</summary>
    public List<CollectionSetData> allSets = [];

    public CollectionPackData welcomePack => CollectionPackData.Welcome;

    public CollectionChestData seasonChestData => CollectionChestData.GrandPrize;

    /// <summary>
    /// Without a save manager or loaded data this is 0, so the season answers as its base version.
    /// </summary>
    public int CurrentLoopIndex => CollectionSaveManager.Instance?.CurrentData?.currentLoopIndex ?? 0;

    public bool IsLoopActive => CurrentLoopIndex > 0;

    public string BaseSeasonName => _seasonName;

    public string ActiveSeasonName => GetSeasonName(CurrentLoopIndex);

    public string ActiveBadgeName => GetBadgeName(CurrentLoopIndex);

    public string ActiveBadgeID => GetBadgeID(CurrentLoopIndex);

    public string ActiveSpecialVudoName => GetSpecialVudoName(CurrentLoopIndex);

    public List<CollectionReward> ActiveGrandPrizeRewards => GetGrandPrizeRewards(CurrentLoopIndex);

    public IEnumerable<CollectionCardInfo> AllCards => allSets.SelectMany(set => set.Cards);

    /// <summary>
    /// Compares ids, not objects, so it finds a card through a copy too. Before the ids are
    /// assigned they are all 0, and the first set that has a card would match.
    /// </summary>
    public CollectionSetData? SetOf(CollectionCardInfo card) => allSets.Find(set => set.Cards.Exists(other => other.id == card.id));

    /// <summary>
    /// Callers must accept null, which they turn into empty rewards or a cost of 0. Each call
    /// before the config arrives logs a warning.
    /// </summary>
    public CollectionRemoteRewardData? GetRemoteRewardData()
    {
        if (GlobalVariables.RemoteConfigRecord?.CollectionSetup is { } setup)
            return setup.remoteRewardData;

        Log.Warning("[CollectionSeasonData] Remote config henüz yüklenmedi!");
        return null;
    }

    public List<CollectionReward> GetGrandPrizeRewards(int loopIndex)
    {
        var bundle = GetRemoteRewardData()?.seasonBundle;
        // The loop's rewards apply if the index is above 0 and the season has override data; a
        // missing bundle or list gives an empty list.
        return (LoopOverride(loopIndex) is null ? bundle?.defaultRewards : bundle?.loopRewards) ?? [];
    }

    public CollectionReward? GetSetReward(CollectionSetData set)
    {
        // Sets and remote bundles are matched by position, so the bundles must keep the album's
        // order. A set from another season, or one beyond the end of the bundles, has no reward.
        var position = allSets.IndexOf(set);
        var bundle = position < 0 ? null : GetRemoteRewardData()?.setBundles?.ElementAtOrDefault(position);
        return IsLoopActive ? bundle?.loopReward : bundle?.defaultReward;
    }

    public List<CollectionReward> GetActiveBonusChestRewards(BonusChestTier tier) => ChestBundle(tier)?.rewards ?? [];

    /// <summary>
    /// ChestBundle treats an undefined tier as Small, so the check here keeps such a value from
    /// showing the small chest's price; it costs 0, as does a chest without a bundle.
    /// </summary>
    public int GetActiveBonusChestCost(BonusChestTier tier) => Enum.IsDefined(tier) ? ChestBundle(tier)?.cost ?? 0 : 0;

    public CollectionChestData GetActiveBonusChest(BonusChestTier tier) =>
        CollectionChestData.Bonus(tier, isLoop: LoopOverride(CurrentLoopIndex) is not null);

    /// <summary>
    /// The pattern fails for a missing override and for a null or empty name alike, and each of
    /// these cases keeps the base name.
    /// </summary>
    public string GetSeasonName(int loopIndex) => LoopOverride(loopIndex)?.seasonName is { Length: > 0 } name ? name : _seasonName;

    public string GetBadgeName(int loopIndex) => LoopOverride(loopIndex)?.badgeName is { Length: > 0 } name ? name : _badgeName;

    /// <summary>The loop has a badge of its own only if it names one.</summary>
    public string GetBadgeID(int loopIndex) => LoopOverride(loopIndex) is { badgeName.Length: > 0 } loop ? loop.badgeID : _badgeID;

    public string GetSpecialVudoName(int loopIndex) =>
        LoopOverride(loopIndex)?.specialVudoName is { Length: > 0 } name ? name : _specialVudoName;

    public Art GetBadgeIcon(PremiumBadgeTier tier)
    {
        var width = tier switch
        {
            PremiumBadgeTier.Large => 520,
            PremiumBadgeTier.Medium => 300,
            _ => 204,
        };
        // Emblem and scenery are the season's own in both cases; the loop is told apart by the
        // flag alone, which SeasonBadgeArt turns into other colours and light.
        return new SeasonBadgeArt(width, look.emblem, look.scenery, IsLoop: LoopOverride(CurrentLoopIndex) is not null);
    }

    /// <summary>The id of the set at a position of the album, counted from 0.</summary>
    public int SetIdAt(int position) => seasonID * SetIdsPerSeason + position + 1;

    /// <summary>Numbers the sets and cards by their positions: the first card of season 1 is 10101, in set 101.</summary>
    public void AutoAssignAllIDs()
    {
        foreach (var (setPosition, set) in allSets.Index())
        {
            // Must precede the cards, whose ids build on it: in season 2 the third set gets 203
            // and its fifth card 20305.
            set.setID = SetIdAt(setPosition);
            foreach (var (cardPosition, card) in set.Cards.Index())
                card.id = set.setID * CardIdsPerSet + cardPosition + 1;
        }
    }

    /// <summary>
    /// Any index above 0 gets the same data, so a third round looks like the second. Null stands
    /// for the base version, whether there is no loop or no override.
    /// </summary>
    SeasonLoopOverrideData? LoopOverride(int loopIndex) => loopIndex > 0 ? _loopOverride : null;

    /// <summary>
    /// Small is the default arm, so a new tier would share its bundle until it has an arm here.
    /// </summary>
    CollectionChestBundle? ChestBundle(BonusChestTier tier) => tier switch
    {
        BonusChestTier.Large => GetRemoteRewardData()?.largeChestBundle,
        BonusChestTier.Medium => GetRemoteRewardData()?.mediumChestBundle,
        _ => GetRemoteRewardData()?.smallChestBundle,
    };
}

/// <summary>What changes when a season is played a second time. An empty name keeps the base value.</summary>
public sealed class SeasonLoopOverrideData
{
    /// <summary>
    /// These defaults are empty so that a field left out of the data falls through to the base
    /// name.
    /// </summary>
    public string seasonName = "";
    public string badgeName = "";
    public string badgeID = "";
    public string specialVudoName = "";
}

public enum PremiumBadgeTier { Small, Medium, Large }
