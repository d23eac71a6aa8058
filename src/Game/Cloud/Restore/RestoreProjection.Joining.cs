using Quenmarsh.Collection;
using Quenmarsh.RollingOffer;
using Quenmarsh.SeasonPass;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>Carries out <see cref="SignInRule"/>: adds to the chosen progress what the rule takes over from the others.</summary>
partial class RestoreProjection
{
    /// <summary>How the names end under which races keep levels. One that isn't above 0 was never set.</summary>
    static readonly string[] raceLevels = ["_StartScore", "_TargetScore", "Race_StartVudo", "Race_TargetVudo", "Race_TargetVudoFirst", "LastTarget"];

    /// <param name="others">The progress that gives way.</param>
    /// <param name="own">The one of <see cref="SideKind.Own"/> among them, as it would be restored; null for none.</param>
    void Join(IEnumerable<(ProgressSnapshot Snapshot, SideKind Kind)> others, RestoreProjection? own)
    {
        var utcNow = Target.Clock.UtcDateTime;
        var chosen = PaidOnDevice.AddClaimIds(ProgressSide.Read(new(Selected), SideKind.Copy, Target.Catalog, utcNow) with { Receipts = [] }, Events.Values);
        var joined = chosen;
        List<string?> heartStates = [Season.Hearts?.UtcStateJson];
        if (own is not null)
            Keep(own);

        foreach (var (snapshot, kind) in others.OrderByDescending(static other => other.Kind == SideKind.Own))
        {
            RestoredCatalog.Approve(snapshot, Target.Catalog);
            var sections = new ScopeSections(snapshot);
            var notes = EventSnapshot.Read(snapshot, sections.Catalog.EventCatalog())["usage-limits"].Values!;
            var side = PaidOnDevice.AddReceipts(ProgressSide.Read(sections, kind, Target.Catalog, utcNow), notes, chosen);
            joined = SignInRule.Join(joined, side, utcNow);
            PurchaseDeliverySnapshot.Join(sections.Purchases, snapshot.OwnerUserId!, snapshot.GenerationId!, Root);
            JoinRecords(sections, kind);
            if (sections.Hearts.Data is { } hearts)
            {
                heartStates.Add(hearts.Time!.Serialize());
                JoinHearts(kind == SideKind.Own ? own!.Season.Hearts! : SeasonHeartSnapshot.ToLocal(hearts, side.Season, Target.BaseHeartCap, Target.Clock));
            }
        }

        Apply(chosen, joined);
        AddEndedClaims(joined);
        RebindHeartTimers(heartStates);
        PaidOnDevice.NoteSignIn(Events.Values, joined, Selected.SchemaVersion == ProgressSnapshot.PaidScopeSchemaVersion ? chosen : null);
        GameDataValidation.ValidateForSave(Root);
    }

    /// <summary>A cloud copy leaves most of the progress out. All that stays as the account has it on this device.</summary>
    void Keep(RestoreProjection own)
    {
        var albumClaims = Root.CollectionClaims;
        CloudScopeRestore.CopyKept(own.Root, Root);
        Root.CollectionClaims = albumClaims;
        (Root.Player.LiveOpsStagedUnlockAnchorLevel, Root.Player.LiveOpsStagedUnlockFeatureMask) =
            (own.Root.Player.LiveOpsStagedUnlockAnchorLevel, own.Root.Player.LiveOpsStagedUnlockFeatureMask);
        Root.BorrowedHeart |= own.Root.BorrowedHeart;

        (EventSource, Events, Settings) = (own, own.Events, own.Settings);
        Profile = own.Profile with { Unlocks = CloudScopeRestore.MergeProfile(Json.Write(own.Profile.Unlocks), Profile.Unlocks) };
        Challenge = Challenge with { Challenge = own.Challenge.Challenge };
        Season = Season with { LegacyPacksJson = Season.LegacyPacksJson ?? own.Season.LegacyPacksJson };
        SkipLevels(Root.Player.CheckPointRealStage - own.Root.Player.CheckPointRealStage);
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

    /// <summary>The receipts, the album and the waiting packs. Other rewards that a copy still owes are paid by the device that has made it.</summary>
    void JoinRecords(ScopeSections other, SideKind kind)
    {
        Root.Player.IAP_Count = Math.Max(Root.Player.IAP_Count, other.Campaign.Player.IAP_Count);
        foreach (var asset in other.Profile.Assets!.Where(static asset => !asset.IsLocked && CloudSnapshotScope.GoldenPassAssets.Contains(asset.Id)))
        {
            foreach (var state in Profile.Unlocks.assetStates.Where(state => state.id == asset.Id))
                (state.isLocked, state.isHidden) = (false, false);
        }

        // A guest's cards stay behind, so bought packs open again.
        List<RollingOfferPendingPack>? packs = kind != SideKind.Guest
            ? other.Rolling.Player!.RollingOfferPendingPacks
            : [.. other.Deliveries.SelectMany(static purchase =>
                RollingOfferManager.GetBoughtPacks(purchase.Rewards.Select(static reward => new ItemReward(reward.Item, reward.Amount)), purchase.TransactionId))];
        Root.Player.RollingOfferPendingPacks = Union(Root.Player.RollingOfferPendingPacks, packs, static pack => pack.DeliveryId);
        if (kind == SideKind.Guest)
            return;

        var claims = other.Season.Claims!.FindAll(claim => claim.Applied || kind == SideKind.Own);
        var album = other.Collection.Data;
        album?.persistedPackDeliveryIds.RemoveAll(ProgressSide.IsClaimName);
        var albumJson = album is null ? null : CollectionSnapshotJson.Serialize(album);
        Collection = kind == SideKind.Own ? CloudScopeRestore.MergeCollection(albumJson, Collection) : CloudScopeRestore.MergeCollection(Collection, albumJson);
        Root.SeasonPassClaims = Union(Root.SeasonPassClaims, claims, static claim => claim.DeliveryId);
        Root.DrillMilestoneClaims = Union(Root.DrillMilestoneClaims, other.Drill.Claims, static claim => claim.DeliveryId);
        Root.CollectionClaims = Union(Root.CollectionClaims, other.Collection.Claims!.FindAll(claim => claim.Completed || kind == SideKind.Own), static claim => claim.DeliveryId);
    }

    /// <summary>The number of hearts, and the purchases that have paid some.</summary>
    void JoinHearts(HeartLocalData other)
    {
        var hearts = Season.Hearts ?? other;
        var amount = Math.Max(hearts.Amount, other.Amount);
        var receipts = NativeHeartDeliverySave.Join(hearts.NativeDeliveriesJson, other.NativeDeliveriesJson);
        Season = Season with { Hearts = hearts with { Amount = amount, NativeDeliveriesJson = NativeHeartDeliverySave.WithAmount(receipts, amount) } };
    }

    /// <summary>Writes what the rule has changed.</summary>
    void Apply(ProgressSide chosen, ProgressSide joined)
    {
        foreach (var booster in BoosterInfo.All)
            booster.WriteStock(Root.Player, joined.Stocks[booster.Item]);

        if (Root.Player.GetCurrentLevelValuesVirtual() is { } board)
        {
            board.CurrentMoneyAmount += joined.Stocks[ItemName.money] - chosen.Stocks[ItemName.money];
            Campaign = Campaign with { CurrentMoneyAmount = board.CurrentMoneyAmount };
        }

        if (joined.Season != chosen.Season)
            Season = Season with { SeasonJson = SeasonHeartJson.Serialize(joined.Season!) };

        // What one side has paid out can't be owed by the other.
        Root.SeasonPassClaims?.RemoveAll(claim => !claim.Applied && joined.Season?.IsClaimed(claim.StepIndex, claim.IsPaidTrack) == true);
        if (joined.GoldRush != chosen.GoldRush)
            Challenge = Challenge with { Drill = joined.GoldRush };

        if (joined.RollingOffer != chosen.RollingOffer)
        {
            var packs = Root.Player.RollingOfferPendingPacks;
            CollectionSnapshotJson.CopyRolling(joined.RollingOffer!, Root.Player);
            Root.Player.RollingOfferPendingPacks = packs;
        }

        if (Season.Hearts is { UtcStateJson: { } json } hearts && HeartUtcState.Read(json) is var state && state.EndlessEndUtcTicks != joined.HeartsEndTicks)
        {
            state.EndlessEndUtcTicks = joined.HeartsEndTicks;
            Season = Season with
            {
                Hearts = hearts with
                {
                    IsEndlessActive = joined.HeartsEndTicks > Target.Clock.UtcTicks,
                    EndlessEndTime = Dates.Write(HeartUtcState.Project(joined.HeartsEndTicks, Target.Clock)),
                    UtcStateJson = state.Serialize(),
                },
            };
        }
    }

    /// <summary>The claims of events that have ended. Their card packs open at home.</summary>
    void AddEndedClaims(ProgressSide joined)
    {
        var heartsEnd = HeartUtcState.Project(joined.HeartsEndTicks, Target.Clock).Ticks;
        foreach (var claim in joined.EndedSeasonClaims)
        {
            claim.HeartEndTicks = claim.Rewards.Exists(static reward => reward.VellacorItemType == ItemName.heart_with_second) ? heartsEnd : 0;
            Collection ??= claim.Packs.Count > 0 ? CollectionSnapshotJson.Serialize(new CollectionSaveData()) : null;
        }

        Root.SeasonPassClaims = Union(Root.SeasonPassClaims, [.. joined.EndedSeasonClaims], static claim => claim.DeliveryId);
        Root.DrillMilestoneClaims = Union(Root.DrillMilestoneClaims, [.. joined.EndedGoldRushClaims], static claim => claim.DeliveryId);
    }

    /// <summary>Makes the hearts know the ends of exactly those claims that are in the save.</summary>
    /// <param name="states">The heart times in which the ends of earlier claims are found.</param>
    void RebindHeartTimers(IEnumerable<string?> states)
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

    /// <summary>Both lists, with each claim once. An applied one goes before the same one that still waits.</summary>
    static List<T> Union<T>(List<T>? first, List<T>? second, Func<T, string?> id) =>
        [.. (first ?? []).Concat(second ?? []).OrderByDescending(static item => item is not IClaim { Applied: false }).DistinctBy(id)];
}
