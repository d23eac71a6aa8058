using Quenmarsh.Vellacor.Endless.Segmentation;
using Quenmarsh.Vellacor.Growth;
using static Quenmarsh.Vellacor.Endless.GetSetPlayerDataValues;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Builds the parameter blocks that describe the player in analytics events. Nothing here throws: a key that the caller has set keeps
/// its value, and a group that fails is logged and cut short.
/// </summary>
public sealed partial class EventFunctions : Component
{
    const string FixedEventsError = "Error in AddFixedEvents: ";
    const string CampaignStatusKey = "CloudUserPropertyCampaignStatus";
    const int MediumDifficulty = 1;

    public static EventFunctions? Instance => The<EventFunctions>();

    static RemoteConfigData? Config => GlobalVariables.RemoteConfigRecord;

    static GameData? SavedGame => GlobalVariables.GameData;

    static int DDAVersion => Config?.DDAVersion ?? 0;

    static int SavedDifficulty => SavedGame?.DDAData?.CurrentDifficulty ?? MediumDifficulty;

    static string Prediction => Preferences.GetText("PredictionType", "None");

    public static string FormatDDAGroup(int difficulty) => difficulty switch
    {
        -1 => "VeryEasy",
        0 => "Easy",
        1 => "Medium",
        2 => "Hard",
        3 => "VeryHard",
        _ => $"{difficulty}",
    };

    public static void AddFixedEventValueIfMissing(EventData additionalData, string key, object? value) => additionalData.TryAdd(key, value);

    /// <summary>Appends the fixed block of telemetry events and returns the dictionary.</summary>
    /// <param name="decreaseTarget">Has no effect on the block.</param>
    /// <param name="pausedDatetime">Has no effect on the block.</param>
    /// <param name="realCheckPointOverride">From 1 on, reported in place of the current level.</param>
    public EventData AddFixedEvents(
        EventData additionalData, bool decreaseTarget = false, string? pausedDatetime = null,
        CampaignAdSetAssignedEventContext? campaignAdSetContext = null, int realCheckPointOverride = 0)
    {
        var data = additionalData;
        AddGroup(data, SaveSyncAnalytics.AppendSignedIn);
        AddGroup(data, AddVariantAndDifficulty);
        AddGroup(data, WhoAmIController.TryAppendCachedIsPayer);
        AddDrillOfferFixedEvents(data);
        AddGroup(data, AddAcquisition);
        AddGroup(data, block => AddProgress(block, realCheckPointOverride));
        AddGroup(data, AddPurchaseHistory);
        AddGroup(data, AddMoney);
        AddGroup(data, block => CampaignAdSetAssignedEventContext.ApplyFixedFields(block, campaignAdSetContext), "Error in AddFixedEvents RV context: ");
        AddGroup(data, AddBoard);
        AddGroup(data, AddBoosterTotals);
        AddFeatures(data);
        AddGroup(data, static block => block.TryAdd("Prediction", Prediction), "Error in AddFixedEvents Prediction: ");
        return data;
    }

    /// <summary>Adds the campaign segment and the ad set, replacing existing values.</summary>
    public EventData AddCampaignAdSetContext(EventData? additionalData)
    {
        var data = additionalData ?? [];
        data["CampaignSegment"] = Preferences.GetText(CampaignStatusKey, "Empty");
        data["AdSet"] = TrimmedOr(Config?.RuntimeAppliedAdSetKey, "Unknown");
        return data;
    }

    public EventData AddFixedEventsForChallengeLevels(EventData additionalData)
    {
        if (ChallengeModeGamePlayManager.Instance is { } challenge)
        {
            additionalData.TryAdd("CLevelOrderID", challenge.lastCLevelLevelOrderID + 1);
            additionalData.TryAdd("CLevelUniqueID", challenge.lastCLevelLevelUniqueID);
        }

        return additionalData;
    }

    public void ResetCheckpointAdditionalData() => LevelAttemptRules.ResetLevelCounters();

    static void AddGroup(EventData data, Action<EventData> add, string errorPrefix = FixedEventsError)
    {
        try
        {
            add(data);
        }
        catch (Exception error)
        {
            CustomLogger.Log(errorPrefix + error.Message, CustomLogger.Color.Red);
        }
    }

    static int RealCheckPoint(int realCheckPointOverride) => realCheckPointOverride >= 1 ? realCheckPointOverride : GetCheckPointRealStage();

    static string TrimmedOr(string? text, string fallback) => string.IsNullOrWhiteSpace(text) ? fallback : text.Trim();

    static void AddVariantAndDifficulty(EventData data)
    {
        if (Config is { } config)
        {
            data.TryAdd("ABName", config.ABName);
            data.TryAdd("AbVariantName", config.AbAndVariantName);
        }

        data.TryAdd("DDAVersion", DDAVersion);
        data.TryAdd("DDAGroup", DDAVersion == 0 ? null : FormatDDAGroup(SavedDifficulty));
        var levelType = DDAVersion != 0 && DDAController.Instance is { } engine && engine.TryGetCurrentLevelDifficultyType(out var type)
            ? type
            : DDA_LevelDifficultyType.Normal;
        data.TryAdd("LDifficultyType", levelType.ToString());
    }

    static void AddAcquisition(EventData data)
    {
        data.TryAdd("UserCampaignType", TrimmedOr(Preferences.GetText(CampaignStatusKey), "Empty"));
        data.TryAdd("UserNetworkName", TrimmedOr(SavedGame?.Player?.Network, ""));
    }

    static void AddProgress(EventData data, int realCheckPointOverride)
    {
        data.TryAdd("RealCheckPoint", RealCheckPoint(realCheckPointOverride));
        data.TryAdd("SubCheckPoint", GetCheckPointStage());
        data.TryAdd("SessionCount", Preferences.GetInt("PlayerSessionCount", -1));
        data.TryAdd("AttributionId", GlobalVariables.AttributionId);
        data.TryAdd("IAPCount", GetIAP_Count());
        data.TryAdd("HeartCount", GetHeartCount());
        data.TryAdd("HeartPurchase", GetHeartPurchaseCount());
        data.TryAdd("ProgressInCP", GetProgressInCP());
        data.TryAdd("RestartInCheckpoint", GetRestartInCheckpoint());
        data.TryAdd("AttemptCount", GetAttemptId(LevelAttemptTypes.level_up));
    }

    static void AddPurchaseHistory(EventData data)
    {
        if (SavedGame is { } save)
            data.TryAdd("MigratedUser", save.IsMigrateCompletedFromOldToNewControl);
        if (IAPPurchaseTracking.Instance is { } purchases)
            data.TryAdd("AVGIAPPricePoint", purchases.MeanPrice);
    }

    static void AddMoney(EventData data)
    {
        data.TryAdd("Money", GetMoney());
        data.TryAdd("SpentMoneyInCP", GetSpentMoneyInCheckpoint());
        data.TryAdd("EarnedMoneyInCP", GetEarnedMoneyInCheckpoint());
    }

    static void AddBoard(EventData data)
    {
        data.TryAdd("NMMCount", GetNoMoreMovesCount());
        if (GameStateManager.Instance?.GetCurrentGameState() is GameStates.PLAYING or GameStates.TUTORIAL)
            data.TryAdd("OpenSlotCount", GetOpenedSlotCount());

        data.TryAdd("VudoTypeCount", GetVudoTypesCount());
        data.TryAdd("TimerLevel", GetTimerLevel());
        data.TryAdd("RestartCount", GetRestart_Count());
    }

    static void AddBoosterTotals(EventData data)
    {
        data.TryAdd("ShuffleUsedTotal", GetBoosterUsedCount(BoosterTypes.SHUFFLE));
        data.TryAdd("HammerUsedTotal", GetBoosterUsedCount(BoosterTypes.HAMMER));
        data.TryAdd("FreeMoveUsedTotal", GetBoosterUsedCount(BoosterTypes.FREE_MOVE));
        data.TryAdd("RentUsedTotal", GetBoosterUsedCount(BoosterTypes.RENT));
        data.TryAdd("ReviveUsedTotal", GetReviveUsedCount());
        data.TryAdd("PlayOnUsedTotal", GetPlayOnUsedCount());
        data.TryAdd("BoosterUsedTotal", GetBoostersUsedCount());
    }
}
