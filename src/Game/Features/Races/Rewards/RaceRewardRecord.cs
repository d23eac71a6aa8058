using Quenmarsh.Vellacor.Endless;
using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>One line of a race's reward, written down before it is paid, so that it is paid exactly once.</summary>
public sealed class RaceRewardRecord : IClaim
{
    public string RaceId = "";
    public string TransactionId = "";
    public int RewardIndex;
    public string RewardType = "";
    public int Count;

    /// <summary>The hearts the player owns once this is paid; 0 when it pays none.</summary>
    public int HeartAmountTarget;

    /// <summary>Local time at which the endless hearts end; 0 when it pays none.</summary>
    public long HeartEndTicks;

    public bool Applied;

    /// <summary>The grant broke off. Only a restart can finish it, so this is never saved.</summary>
    [field: NonSerialized]
    public bool Interrupted { get; set; }

    public string DeliveryId => FormattableString.Invariant($"race:{RaceId}:{TransactionId}:{RewardIndex}");

    bool IClaim.Applied
    {
        get => Applied;
        set => Applied = value;
    }

    bool IClaim.SharesGuard => false;

    public ItemReward ToItem() => new RewardData { raceRewardType = RewardType, count = Count }.ToItem();
}
