namespace Quenmarsh.AncientAdventure;

/// <summary>The player's ancient adventure, stored as JSON under "ancient_adventure_save_data".</summary>
public sealed class AncientAdventureSaveData
{
    /// <summary>The player joined this day's event.</summary>
    public bool IsOfferShown;

    public int CurrentStageIndex;

    /// <summary>Wins in a row on the current stage.</summary>
    public int CurrentStreakCount;

    /// <summary>The streak that the player was last shown.</summary>
    public int LastSeenStreak;

    /// <summary>One entry per stage.</summary>
    public List<bool> StageRewardsClaimed = [false, false, false];

    public bool HasPendingReward;
    public AncientAdventureTileTypes PendingRewardTileType;
    public int PendingRewardAmount;
    public bool HasPendingFailOffer;
    public bool HasUnplayedFailAnimation;
    public bool IsEventCompleted;
    public bool HasPendingEndScreen;
    public int EndScreenStageIndex;
    public string LastEventDay = "";
    public long LastOfferRejectedUtcTicks;
    public int AnalyticsMissionID;
    public int AnalyticsDailyAttempt;
    public int AnalyticsStageAttempt;
    public int AnalyticsTotalGainedCurrency;
    public List<string> CompletedTutorials = [];

    /// <summary>The dealt tiles of the running mini game, if there is one.</summary>
    public List<AncientAdventureTileTypes>? MiniGameTiles;

    public List<bool>? MiniGameRevealed;

    /// <summary>The stages and rewards frozen for this day.</summary>
    public string? CatalogLayoutJson;

    /// <summary>The stages changed while a reward was unpaid.</summary>
    public bool CatalogRequiresReview;

    /// <summary>Earlier saves that such changes replaced.</summary>
    public List<string> CatalogMigrationHistory = [];

    /// <summary>Notes what the tiles have won, and puts them away.</summary>
    public void SetPendingReward(AncientAdventureTileTypes type, int amount) =>
        (HasPendingReward, PendingRewardTileType, PendingRewardAmount, MiniGameTiles, MiniGameRevealed) = (true, type, amount, null, null);
}
