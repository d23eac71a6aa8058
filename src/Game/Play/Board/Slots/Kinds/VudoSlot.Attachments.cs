using ElementEvents = Quenmarsh.Vellacor.Endless.GameEventManagerInGameElements.EventTypes;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Special coins in the slot: their attachments, countdowns and conversions into ordinary coins.</summary>
partial class VudoSlot
{
    public List<IcedVudoMesh> GetIcedVudoMeshList() => Attachments<IcedVudoMesh>();

    public List<BombController> GetBombList() => Attachments<BombController>();

    public List<LockController> GetLockList() => Attachments<LockController>();

    /// <summary>Gives the special coins their attachments, with the record's counters in the order of the groups.</summary>
    public void AddAttachments(SlotVirtual record)
    {
        var (iceGroups, bombGroups) = (0, 0);
        foreach (var group in Groups(firstPlace: 0))
        {
            var counters = new PlacedCoinsOnSlot();
            if (group[0].vudoUsageType == VudoUsageType.BombedVudo)
                counters.bombVudoMoveCount = record.BombVudoMoveCounts?.ElementAtOrDefault(bombGroups++) ?? 0;
            if (group[0].vudoUsageType == VudoUsageType.IcedVudo)
            {
                counters.iceVudoMoveCount = record.IcedVudoMoveCounts?.ElementAtOrDefault(iceGroups) ?? 0;
                counters.iceVudoInitialMoveCount = record.IcedVudoInitialMoveCounts?.ElementAtOrDefault(iceGroups++) ?? 0;
            }

            AddAttachment(group, counters);
        }
    }

    /// <summary>Gives the coins of these bundles their attachments, with the bundles' counters.</summary>
    public void AddAttachments(IEnumerable<PlacedCoinsOnSlot> bundles)
    {
        foreach (var bundle in bundles)
        {
            var id = bundle.guiid ?? SpawnManager.NoGroup;
            if (Groups(firstPlace: 0).Find(group => group[0] is { Attachment: null } coin && coin.vudoUsageType == bundle.vudoUsageType && coin.guiid == id) is { } coins)
                AddAttachment(coins, bundle);
        }
    }

    /// <summary>
    /// Called when coins have come to lie on top. A rainbow coin takes only as many coins of a bombed group as there is room for: from then on,
    /// each part has its own counter, which shows the same. Parts that are together again share one.
    /// </summary>
    public void RenewTopAttachment()
    {
        if (Groups(firstPlace: 0) is not [.., var group] || group.Exists(static coin => coin.Attachment is null)
            || group.TrueForAll(coin => coin.Attachment == group[0].Attachment && group.Count == coin.Attachment!.AttachedCoins.Count))
            return;

        var counters = GetAllVudoBundleInfos()[^1];
        group.ForEach(static coin => coin.Attachment!.Release(coin));
        AddAttachment(group, counters);
    }

    /// <summary>Turns iced coins that have no ice, and so could never thaw, into ordinary ones.</summary>
    public void RepairIcedCoins()
    {
        foreach (var group in Groups(firstPlace: 0).Where(static group => group[0] is { vudoUsageType: VudoUsageType.IcedVudo, Attachment: null }))
            ConvertToOrdinary(group, group[0].vudoIndex, VudoSpawnReason.ConvertFromIcedVudo);
    }

    /// <summary>Frees locked coins whose key is gone, as it is in a save made while the key was flying.</summary>
    public void RepairLockedCoins(Predicate<string?> hasKey)
    {
        foreach (var orphan in GetLockList().Where(found => !hasKey(found.Guiid)))
            ConvertToOrdinary([.. orphan.AttachedCoins], orphan.AttachedCoins[0].vudoIndex, VudoSpawnReason.RevertByLockedVudo);
    }

    /// <summary>Replaces coins in their places within the call, so that no tap or save can see the slot half converted.</summary>
    public void ConvertToOrdinary(IReadOnlyList<VudoBase> coins, int vudoIndex, VudoSpawnReason reason)
    {
        CancelHold();
        foreach (var (order, coin) in coins.Index())
            SpawnManager.Instance!.ReplaceWithOrdinary(coin, vudoIndex, reason).PlayConverted(order, withSparkles: order == coins.Count - 1);

        OnSlotSave();
        GetAttachedSlotSystem()?.RefreshMergeableSlots();
    }

    /// <summary>Reveals the hidden group on top, if there is one. Coins under glass stay hidden.</summary>
    public void CheckHiddenCoins()
    {
        if (GetLastFullSlotPlacePoint()?.attachedVudo is not { vudoUsageType: VudoUsageType.HiddenVudo } top
            || !InGameElementBehaviorLookup.IsVudoInPlayableArea(top))
        {
            return;
        }

        AudioEnum.HiddenVudoOpen.Raise();
        ConvertToOrdinary(Groups(FirstPlayablePlace)[^1], top.vudoIndex, VudoSpawnReason.ConvertFromHiddenVudo);
        if (GlobalVariables.RemoteConfigRecord is { InGameBoostersActive: true })
            EventTypes.CHECK_INGAME_ELEMENTCOUNT.Raise();

        CheckHiddenCoins();
    }

    /// <summary>Counts every ice block down by one merge.</summary>
    public void DecreaseCounter()
    {
        if (GetIcedVudoMeshList() is not { Count: > 0 } blocks)
            return;

        AudioEnum.IcedVudoBreak.Raise();
        blocks.ForEach(static block => block.DecreaseMergeCounter());
        OnSlotSave();
    }

    /// <summary>Counts every bomb down by one move, and launches those that reach zero.</summary>
    public void CheckBomb()
    {
        var isArmed = GlobalVariables.AlwaysActiveBombCoins || GetLastOrderVudoBundle() is [{ vudoUsageType: VudoUsageType.BombedVudo }, ..];
        if (!isArmed || this is IMerge merge && merge.GetIsMerging() || GetBombList() is not { Count: > 0 } bombs)
            return;

        foreach (var bomb in bombs)
        {
            bomb.DecreaseRemainingMoveCount();
            if (bomb.GetRemainingMoveCount() <= 0)
                EventTypes.BOMB_MOVE_TO_TARGET.Raise(new BombVudoMoveToTargetEventParameters(bomb, this, [.. bomb.AttachedCoins]));
        }

        OnSlotSave();
    }

    /// <summary>Launches the key on top, if its lock is on the table.</summary>
    public void OpenKey()
    {
        if (GetLastOrderVudoBundle() is [.., { vudoUsageType: VudoUsageType.KeyVudo } key]
            && Object.GetInParents<SlotController>()?.GetLockControllerByGivenGUIID(key.guiid) is { Slot: { } lockSlot } target)
        {
            EventTypes.KEY_OPENED.Raise(new KeyOpenedEventParameters(key, this, lockSlot, target));
        }
    }

    /// <summary>Puts the held bundle down if it is this slot's: its coins are about to change.</summary>
    public void CancelHold()
    {
        if (GlobalVariables.HoldedSlotBase == this)
            ControlAndCheckManager.PutBackHeldCoins();
    }

    /// <summary>Snaps the ropes of the tied coins that are being merged.</summary>
    protected void DeleteRopes()
    {
        if (Attachments<StickRopeController>() is not { Count: > 0 } ropes)
            return;

        ropes.ForEach(static rope => rope.Snap());
        ElementEvents.StickedCoinsConverted.Raise();
        ControlAndCheckManager.RecountElements();
    }

    static void AddAttachment(List<VudoBase> group, PlacedCoinsOnSlot counters)
    {
        if (group.Exists(static coin => coin.Attachment is not null))
            return;

        switch (group[0].vudoUsageType)
        {
            case VudoUsageType.HiddenVudo:
                CoinAttachment.AddTo<QuestionMark>(group);
                break;
            case VudoUsageType.StickedVudo when group.Count > 1:
                CoinAttachment.AddTo<StickRopeController>(group);
                break;
            case VudoUsageType.IcedVudo when counters.iceVudoMoveCount > 0:
                CoinAttachment.AddTo<IcedVudoMesh>(group).SetCounters(counters.iceVudoMoveCount, counters.iceVudoInitialMoveCount);
                break;
            case VudoUsageType.BombedVudo:
                CoinAttachment.AddTo<BombController>(group)
                    .SetRemainingMoveCount(counters.bombVudoMoveCount > 0 ? counters.bombVudoMoveCount : BombController.DefaultMoveCount);
                break;
            case VudoUsageType.LockedVudo:
                CoinAttachment.AddTo<LockController>(group);
                break;
            case VudoUsageType.KeyVudo:
                CoinAttachment.AddTo<KeyBadge>(group);
                break;
        }
    }

    List<T> Attachments<T>() where T : CoinAttachment => [.. Coins().Select(static coin => coin.Attachment).OfType<T>().Distinct()];

    /// <summary>The runs of coins with the same value, kind and group id, bottom to top.</summary>
    List<List<VudoBase>> Groups(int firstPlace)
    {
        var groups = new List<List<VudoBase>>();
        foreach (var coin in Coins(firstPlace))
        {
            if (groups is [.., var last] && IsOfGroup(coin, last[0]))
                last.Add(coin);
            else
                groups.Add([coin]);
        }

        return groups;
    }
}
