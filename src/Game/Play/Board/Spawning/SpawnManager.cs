namespace Quenmarsh.Vellacor.Endless;

/// <summary>Makes every coin that comes onto the table.</summary>
public sealed class SpawnManager : Component
{
    /// <summary>The saved group id of coins without a group.</summary>
    public const string NoGroup = "Null";

    /// <summary>All dealt rainbow coins share this group id, so they are lifted together.</summary>
    public const string RainbowGroup = "NULL";

    /// <summary>Dealt coins fly out of the middle of the DEAL button.</summary>
    static readonly Vector3 underDealButtonPosition = Camera.Ground(277, 1618);

    public static SpawnManager? Instance => The<SpawnManager>();

    /// <summary>
    /// Puts coins on the free places of a slot, one a frame, until there are enough or the slot is full.
    /// The caller starts the returned sequence.
    /// </summary>
    /// <param name="spawnInSlot">They pop up on their places instead of flying in.</param>
    /// <param name="isCurrent">Asked before each coin; false ends the sequence.</param>
    /// <param name="stream">Schedules the flights; null starts them immediately.</param>
    public IEnumerator<Wait> COR_Spawn(
        SlotSystem slot,
        VudoUsageType vudoUsageType,
        VudoSpawnReason reason,
        int vudoIndex,
        int vudoCount,
        bool spawnInSlot = false,
        string guiid = NoGroup,
        ShutterState shutterState = ShutterState.Open,
        Func<bool>? isCurrent = null,
        CoinStream? stream = null)
    {
        var type = InGameElementsActivation.GetActiveVudoUsageType(vudoUsageType);
        if (type != vudoUsageType)
            (guiid, shutterState) = (NoGroup, ShutterState.Open);

        vudoIndex = NormalizeSpawnableIndex(type, vudoIndex);
        for (var i = 0; i < vudoCount; i++)
        {
            if (isCurrent?.Invoke() == false || (slot.CurrentActiveSlot as IPointsInSlot)?.GetAvailableSlotPlacePoint(false) is not { } place)
                yield break;

            var coin = SpawnVudo(type, vudoIndex, guiid, place, shutterState);
            SetVudoLocation(slot, spawnInSlot, coin, stream);
            ReportSpawn(coin, reason);

            if (ShouldWaitForNextSpawnFrame(type))
                yield return Wait.EndOfFrame;
        }
    }

    /// <summary>Spawns a bundle as <see cref="COR_Spawn"/> does, then gives it its ice, rope, bomb, lock or question mark.</summary>
    public IEnumerator<Wait> COR_SpawnBundle(
        SlotSystem slot, PlacedCoinsOnSlot bundle, VudoSpawnReason reason, bool spawnInSlot = false, Func<bool>? isCurrent = null, CoinStream? stream = null)
    {
        using var steps = COR_Spawn(
            slot, bundle.vudoUsageType, reason, bundle.vudoIndex, bundle.count, spawnInSlot, bundle.guiid ?? NoGroup, bundle.shutterState, isCurrent, stream);
        while (steps.MoveNext())
            yield return steps.Current;

        if (bundle.vudoUsageType != VudoUsageType.InGameVudo)
            (slot.CurrentActiveSlot as VudoSlot)?.AddAttachments([bundle]);
    }

    /// <summary>Puts a whole bundle on its places within the call, with its attachment.</summary>
    public void SpawnBundle(SlotSystem slot, PlacedCoinsOnSlot bundle, VudoSpawnReason reason)
    {
        using var steps = COR_SpawnBundle(slot, bundle, reason, spawnInSlot: true);
        while (steps.MoveNext())
        {
            // The waits between the coins are skipped.
        }
    }

    /// <summary>Puts an ordinary coin in the place of a special one.</summary>
    public VudoBase ReplaceWithOrdinary(VudoBase special, int vudoIndex, VudoSpawnReason reason)
    {
        var place = special.MemberOfSlotPlacePoint!;
        special.DestroySequence();
        var coin = SpawnVudo(VudoUsageType.InGameVudo, NormalizeSpawnableIndex(VudoUsageType.InGameVudo, vudoIndex), NoGroup, place, ShutterState.Open);
        ReportSpawn(coin, reason);
        return coin;
    }

    /// <summary>Makes one coin, which belongs to the place from now on.</summary>
    public VudoBase SpawnVudo(VudoUsageType type, int vudoIndex, string guiid, SlotPlacePoint place, ShutterState shutterState)
    {
        var coin = VudoPools.Take(type);
        coin.SetAllValuesOfVudo(type == VudoUsageType.Rainbow ? -1 : vudoIndex);
        coin.SetVudoUsageType(type);
        coin.guiid = guiid;
        coin.Object.Transform.Position = GetVudoSpawnPosition(place);
        coin.AttachTo(place);
        coin.SetShutterState(shutterState, animate: false);
        place.Object.GetInParents<CheckpointTrimPresentation>()?.RegisterSpawn(coin);
        return coin;
    }

    /// <summary>Ice and ropes hold several coins, which appear together.</summary>
    public bool ShouldWaitForNextSpawnFrame(VudoUsageType type) =>
        !InGameElementBehaviorLookup.TryGet(type, out var behavior) || !behavior.Spawn.SpawnsWithoutFrameDelay;

    static void ReportSpawn(VudoBase coin, VudoSpawnReason reason)
    {
        if (coin.vudoUsageType == VudoUsageType.InGameVudo)
            TargetUIControllerObjective.NotifyVudoProduced(coin, reason);

        if (reason == VudoSpawnReason.ByDeal && DealController.Instance is { } deal)
            deal.totalSpawnedVudoCount++;
    }

    static bool FliesIn => GlobalVariables.GameData?.GameSettingsData.SpawnDecoratorType == SpawnDecoratorType.TransitionFromPoint;

    static Vector3 GetVudoSpawnPosition(SlotPlacePoint place) => FliesIn ? underDealButtonPosition : place.Object.Transform.Position;

    static void SetVudoLocation(SlotSystem slot, bool spawnInSlot, VudoBase coin, CoinStream? stream)
    {
        if (spawnInSlot || !FliesIn || TransferController.Instance is not { } transfers)
        {
            coin.SetVudoLocation(stream?.TakeDelay(slot));
            return;
        }

        if (stream?.From is { } from)
            coin.Object.Transform.Position = from;

        transfers.MoveSpawnedVudo(slot, coin, stream?.TakeDelay(slot) ?? 0);
    }

    static int NormalizeSpawnableIndex(VudoUsageType type, int vudoIndex)
    {
        if (vudoIndex >= 0 || InGameElementBehaviorLookup.TryGet(type, out var behavior) && behavior.Spawn.PreservesNegativeSpawnIndex)
            return vudoIndex;

        CustomLogger.Log($"SpawnManager | Negative coin index ({vudoIndex}) detected for {type}. Using 0 instead.", CustomLogger.Color.Yellow);
        EventManager.Instance?.SendCustomEvent("Error_ES", new Dictionary<string, object>
        {
            ["Type"] = "Error",
            ["AttributionId"] = GlobalVariables.AttributionId ?? "",
            ["SubType"] = "VudoSpawnError",
        });
        return 0;
    }
}
