using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>The claim of one race result: what it pays, and how far the delivery got.</summary>
public sealed class RewardTransaction
{
    public string? transactionId;

    /// <summary>0 for a claim from before grants were written down one by one.</summary>
    public int persistenceVersion;

    public string? raceId;
    public string? runId;
    public int stageIndex;
    public int playerRank;
    public int missionId;
    public int totalStages;
    public List<RewardData> rewards = [];
    public bool inventoryRewardsDelivered;
    public List<int> committedRewardIndexes = [];
    public List<int> deliveredRewardIndexes = [];
    public bool packManifestInitialized;
    public List<string> pendingPackItemNames = [];
    public List<string> pendingPackDeliveryIds = [];
    public bool shouldDispatchClaimedTelemetry;
    public bool claimedTelemetryDispatched;

    /// <summary>The economy and mission reports are sent, which happens before the payment.</summary>
    public bool isEarningReported;

    public bool hasTerminalRaceResult;
    public bool terminalIsTournamentWon;
    public string? terminalCycleId;
    public bool isConsumed;
    public long timestampUtcTicks;
}
