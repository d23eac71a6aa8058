using Quenmarsh.Collection;
using Quenmarsh.SeasonPass;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// A cloud copy holds only level, gold and what was paid for. Everything else that the account has on this device stays: cards, boosters,
/// name, events, and rewards that still wait to be paid.
/// </summary>
partial class RestoreProjection
{
    /// <summary>The items whose number a purchase changes, with their place in the save.</summary>
    static readonly (ItemName Item, Func<PlayerData, int> Get, Action<PlayerData, int> Set)[] boosters =
    [
        (ItemName.undo, static player => player.UndoCount, static (player, count) => player.UndoCount = count),
        (ItemName.free_move, static player => player.FreeMoveCount, static (player, count) => player.FreeMoveCount = count),
        (ItemName.reverse, static player => player.ReverseCount, static (player, count) => player.ReverseCount = count),
        (ItemName.rent, static player => player.RentCount, static (player, count) => player.RentCount = count),
        (ItemName.shuffle, static player => player.ShuffleCountBooster, static (player, count) => player.ShuffleCountBooster = count),
        (ItemName.hammer, static player => player.HammerCount, static (player, count) => player.HammerCount = count),
    ];

    /// <summary>How the names end under which races keep levels. One that isn't above 0 was never set.</summary>
    static readonly string[] raceLevels = ["_StartScore", "_TargetScore", "Race_StartVudo", "Race_TargetVudo", "Race_TargetVudoFirst", "LastTarget"];

    /// <summary>Makes the hearts know the ends of exactly those claims that are in the save.</summary>
    /// <param name="states">The heart times in which the ends of earlier claims are found.</param>
    internal void RebindHeartTimers(params IEnumerable<string?> states)
    {
        if (Season.Hearts is not { UtcStateJson: { } json } hearts)
            return;

        var known = states.OfType<string>().SelectMany(static text => HeartUtcState.Read(text).FrozenTimers).ToList();
        var state = HeartUtcState.Read(json);
        state.FrozenTimers = HeartUtcState.RootTimers(Root);
        foreach (var timer in state.FrozenTimers)
        {
            timer.UtcEndTicks = known.Find(other => other.Is(timer.OwnerId, timer.DeliveryId) && other.LocalEndTicks == timer.LocalEndTicks)?.UtcEndTicks
                ?? HeartUtcState.Freeze(timer.LocalEndTicks, Target.Clock);
        }

        Season = Season with { Hearts = hearts with { UtcStateJson = state.Serialize() } };
    }

    /// <param name="own">The account's own progress on this device.</param>
    /// <param name="cloud">The cloud copy, as it was read.</param>
    void Keep(RestoreProjection own, ProgressSnapshot cloud)
    {
        var paid = CloudPaidScopes.Read(new ScopeSections(cloud));
        var albumClaims = Root.CollectionClaims ?? [];
        CloudScopeRestore.CopyKept(own.Root, Root);
        Root.CollectionClaims = [.. (own.Root.CollectionClaims ?? []).Concat(albumClaims).OrderByDescending(static claim => claim.Applied).DistinctBy(static claim => claim.DeliveryId)];
        (Root.Player.LiveOpsStagedUnlockAnchorLevel, Root.Player.LiveOpsStagedUnlockFeatureMask) =
            (own.Root.Player.LiveOpsStagedUnlockAnchorLevel, own.Root.Player.LiveOpsStagedUnlockFeatureMask);

        (EventSource, Events, Settings) = (own, own.Events, own.Settings);
        Profile = own.Profile with { Unlocks = CloudScopeRestore.MergeProfile(Json.Write(own.Profile.Unlocks), Profile.Unlocks) };
        Collection = CloudScopeRestore.MergeCollection(own.Collection, Collection);
        SkipLevels(Root.Player.CheckPointRealStage - own.Root.Player.CheckPointRealStage);
        KeepStocks(own, paid, cloud);
        KeepOffers(own, paid);
        KeepSeason(own);
        KeepHearts(own);
        GameDataValidation.ValidateForSave(Root);
    }

    /// <summary>
    /// Levels that were won on another device have counted there. The races and the contest measure the player's way from a level, which moves along.
    /// </summary>
    void SkipLevels(int levels)
    {
        foreach (var value in Events.Values.Where(static value =>
            value is { State: SnapshotSectionState.Present, Key: { } key } && Array.Exists(raceLevels, ending => key.EndsWith(ending, StringComparison.Ordinal))))
        {
            value.Integer += value.Integer > 0 ? levels : 0;
            value.Number += value.Number > 0 ? levels : 0;
        }

        if (Events.Leaderboard is not { } boards)
            return;

        boards.weeklyStartValue += boards.weeklyStartValue > 0 ? levels : 0;
        boards.checkedLevel += boards.checkedLevel > 0 ? levels : 0;
        boards.nextWeeklyStartValue += boards.nextWeeklyStartValue > 0 ? levels : 0;
    }

    /// <summary>
    /// Boosters and gold. What was bought here and never reached the cloud is added, as far as it is still there, or has paid for boosters that
    /// give way to the cloud's.
    /// </summary>
    void KeepStocks(RestoreProjection own, CloudPaidScope paid, ProgressSnapshot cloud)
    {
        var known = PurchaseDeliverySnapshot.Check(cloud.Find(PurchaseDeliverySnapshot.OwnerId), cloud.OwnerUserId!, cloud.GenerationId!)
            .Deliveries.Select(static delivery => delivery.TransactionId).ToHashSet();
        var added = (own.Root.NativePurchases ?? []).FindAll(record => record is { Applied: true, TransactionId: { } id } && !known.Contains(id));
        foreach (var record in added.Where(record => Root.NativePurchases?.Exists(other => other.TransactionId == record.TransactionId) != true))
        {
            (Root.NativePurchases ??= []).Add(record);
            if (record.Price > 0)
                NativePurchasePersistence.AddToHistories(Root, record);
        }

        var (player, ownPlayer) = (Root.Player, own.Root.Player);
        foreach (var (item, get, set) in boosters)
            set(player, paid.HasFlag(CloudPaidScope.Inventory) ? get(player) + Math.Min(Bought(item), get(ownPlayer)) : get(ownPlayer));

        if (player.GetCurrentLevelValuesVirtual() is not { } board)
            return;

        var (price, balance) = BoosterGold.TakeFrom(Events.Values);
        var (bought, rest) = (Bought(ItemName.money), ownPlayer.GetCurrentLevelValuesVirtual()?.CurrentMoneyAmount ?? 0);
        if (paid.HasFlag(CloudPaidScope.Inventory))
            (rest, price) = (rest + price, 0);

        // Boosters that stay can't give their price back with the cloud's gold. What was paid with gold that the cloud never had isn't in there.
        var left = Math.Min(bought, rest);
        var spent = Math.Clamp(balance - (rest - left), 0, Math.Max(0, price - (bought - left)));
        board.CurrentMoneyAmount = Math.Max(0, board.CurrentMoneyAmount + left - spent);
        Campaign = Campaign with { CurrentMoneyAmount = board.CurrentMoneyAmount };

        int Bought(ItemName item) => added.SelectMany(static record => record.Rewards ?? []).Where(reward => reward.Item == item).Sum(static reward => reward.Amount);
    }

    /// <summary>
    /// Adds what was bought in the account's progress that gives way, such as another device's, as far as it is still there. Of a guest's, only
    /// what was bought for good.
    /// </summary>
    void AddBought(ProgressSnapshot source, bool isGuest)
    {
        var added = PurchaseDeliverySnapshot.Keep(source.Find(PurchaseDeliverySnapshot.OwnerId), source.OwnerUserId!, source.GenerationId!, Root, onlyForGood: isGuest);
        if (isGuest || added.Count == 0)
            return;

        if (new ScopeSections(source).Rolling.Player is { RollingOfferCurrentPeriodHadPurchase: true } chain && ChainOf(chain).CompareTo(ChainOf(Root.Player)) > 0)
        {
            var packs = Root.Player.RollingOfferPendingPacks;
            CollectionSnapshotJson.CopyRolling(chain, Root.Player);
            Root.Player.RollingOfferPendingPacks = packs;
        }

        var other = CampaignSnapshot.Read(source);
        foreach (var (item, get, set) in boosters)
            set(Root.Player, get(Root.Player) + Math.Min(Bought(item), get(other.Player)));

        if (Root.Player.GetCurrentLevelValuesVirtual() is not { } board)
            return;

        var gold = Array.Find(other.Boards, static board => board.Key == PlayerData.CurrentLevelKey)?.Data.CurrentMoneyAmount ?? 0;
        board.CurrentMoneyAmount += Math.Min(Bought(ItemName.money), gold);
        Campaign = Campaign with { CurrentMoneyAmount = board.CurrentMoneyAmount };

        int Bought(ItemName item) => added.SelectMany(static record => record.Rewards ?? []).Where(reward => reward.Item == item).Sum(static reward => reward.Amount);
    }

    void KeepOffers(RestoreProjection own, CloudPaidScope paid)
    {
        var pending = (own.Root.Player.RollingOfferPendingPacks ?? []).Concat(Root.Player.RollingOfferPendingPacks ?? []).DistinctBy(static pack => pack.DeliveryId).ToList();
        if (!paid.HasFlag(CloudPaidScope.RollingOffer) || ChainOf(own.Root.Player).CompareTo(ChainOf(Root.Player)) > 0)
            CollectionSnapshotJson.CopyRolling(own.Root.Player, Root.Player);

        Root.Player.RollingOfferPendingPacks = pending;
        var isOwnDrill = Challenge.Drill is null || RestorePaidProgress.IsLater(own.Challenge.Drill, Challenge.Drill);
        Challenge = new(own.Challenge.Challenge, isOwnDrill ? own.Challenge.Drill : RestorePaidProgress.WithWinsOf(own.Challenge.Drill, Challenge.Drill!));
        Root.DrillMilestoneClaims = [.. (Root.DrillMilestoneClaims ?? []).Concat(own.Root.DrillMilestoneClaims ?? []).DistinctBy(static claim => claim.DeliveryId)];
    }

    /// <summary>How far a player is in the rolling offer.</summary>
    internal static (long Period, int Step) ChainOf(PlayerData player) => (player.RollingOfferLockedPeriodStartUtcTicks, player.RollingOfferCurrentStep);

    /// <summary>With a golden pass in either, the cloud copy's season was joined with this one already.</summary>
    void KeepSeason(RestoreProjection own)
    {
        var (season, ownSeason) = (ReadSeason(this), ReadSeason(own));
        if (ownSeason is not null && (season is null || (!RestorePaidProgress.IsSameCycle(season, ownSeason) && ownSeason.EventEndUtcTicks > season.EventEndUtcTicks)))
            (season, Season) = (ownSeason, Season with { SeasonJson = own.Season.SeasonJson });
        else if (RestorePaidProgress.JoinUnpaid(season, ownSeason) is { } joined)
            (season, Season) = (joined, Season with { SeasonJson = SeasonHeartJson.Serialize(joined) });

        Season = Season with { LegacyPacksJson = Season.LegacyPacksJson ?? own.Season.LegacyPacksJson };
        Root.SeasonPassClaims =
        [
            .. (Root.SeasonPassClaims ?? []).Concat(own.Root.SeasonPassClaims ?? []).OrderByDescending(static claim => claim.Applied).DistinctBy(static claim => claim.DeliveryId)
                .Where(claim => claim.Applied || season?.IsClaimed(claim.StepIndex, claim.IsPaidTrack) != true),
        ];

        static SeasonPassSaveData? ReadSeason(RestoreProjection projection) =>
            projection.Season.SeasonJson is { } json ? SeasonHeartJson.Read<SeasonPassSaveData>(json) : null;
    }

    /// <summary>Of endless hearts, the later end counts.</summary>
    void KeepHearts(RestoreProjection own)
    {
        var (cloud, kept) = (Season.Hearts, own.Season.Hearts);
        if (kept is null)
            return;

        var (state, ownState) = (cloud is null ? null : HeartUtcState.Read(cloud.UtcStateJson!), HeartUtcState.Read(kept.UtcStateJson!));
        var hearts = state is not null && state.EndlessEndUtcTicks > ownState.EndlessEndUtcTicks ? cloud! : kept;
        var amount = Math.Max(cloud?.Amount ?? 0, kept.Amount);
        var receipts = NativeHeartDeliverySave.Join(cloud?.NativeDeliveriesJson, kept.NativeDeliveriesJson);
        Season = Season with { Hearts = hearts with { Amount = amount, NativeDeliveriesJson = NativeHeartDeliverySave.WithAmount(receipts, amount) } };
        Root.BorrowedHeart |= own.Root.BorrowedHeart;
        RebindHeartTimers(kept.UtcStateJson, cloud?.UtcStateJson);
    }
}
