using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Access to the player's progress and counters. Changes are written with the next save; nothing here requests one.</summary>
public static partial class GetSetPlayerDataValues
{
    const string levelAttempPrefix = "Level_Attempt_";

    /// <summary>Below this coin value a play-on costs nothing.</summary>
    const int FreePlayOnBelowVudo = 6;

    static PlayerData Player => GlobalVariables.GameData.Player;

    /// <summary>Null as long as no save is loaded.</summary>
    static PlayerData? LoadedPlayer => GlobalVariables.GameData?.Player;

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    static RemoteConfigData Config => GlobalVariables.RemoteConfigRecord;

    static IEnumerable<SlotSystem>? SlotsOnBoard => TableManager.CurrentSlots?.SlotSystems;

    public static int GetAttemptId(LevelAttemptTypes type) => Preferences.GetInt(levelAttempPrefix + type, 1);

    public static void SetAttemptId(LevelAttemptTypes type, int value) => Preferences.SetInt(levelAttempPrefix + type, value);

    public static void IncreaseAttempt(LevelAttemptTypes type) => SetAttemptId(type, GetAttemptId(type) + 1);

    public static void ResetAttempt(LevelAttemptTypes type) => SetAttemptId(type, 1);

    /// <summary>Puts the level counters back to the last checkpoint.</summary>
    public static void ReorganizePlayerValues()
    {
        Player.TableStartLevel = Player.CheckPointTableStartLevel;
        Player.Level = Player.CheckPointLevel;
        Player.LevelInTable = Player.CheckPointLevelInTable;
    }

    public static int GetLastOpenedVudoNumber() => Level.LastOpenedVudoNumber;

    public static int GetCurrentTableNumber() => Level.CurrentTableIndex;

    public static int GetCurrentTargetNumber() => Level.CurrentTarget!.targetNumberValue;

    public static bool CheckUITargetReached() =>
        Level.LastOpenedVudoNumber == Level.TargetList[Level.CurrentTargetIndex].targetNumberValue;

    public static bool GetPlayOnFreeCondition() => Level.LastOpenedVudoNumber < FreePlayOnBelowVudo;

    /// <summary>The player's gold, rounded up.</summary>
    public static int GetMoney() => (int)MathF.Ceiling(Level?.CurrentMoneyAmount ?? 0);

    /// <summary>Slots on the board, or in the saved level while there is no board.</summary>
    public static int GetOpenedSlotCount() =>
        SlotsOnBoard?.Count(slot => slot.IsValidSlotType(SlotType.SlotOpened))
        ?? Level?.Slots?.Count(slot => slot.slotType == SlotType.SlotOpened)
        ?? 0;

    /// <summary>What the next locked slot costs; -1 when there is none, or no level in play.</summary>
    public static float GetNextSlotPrice()
    {
        if (GameStateManager.Instance?.GetCurrentGameState() is not (GameStates.PLAYING or GameStates.TUTORIAL))
            return -1;

        return SlotsOnBoard?.FirstOrDefault(slot => slot.IsValidSlotType(SlotType.SlotLocked))?.GetSlotCurrentPrice() ?? -1;
    }

    /// <summary>How far a coin value lies above the lowest one in play.</summary>
    public static int GetVudoBaseLevel(int vudoIdex) =>
        Level is null ? 0 : vudoIdex - VudosInPlay.Min(vudo => vudo.vudoIndex);

    /// <summary>The number of coin values in play.</summary>
    public static int GetVudoTypesCount() => VudosInPlay.Count();

    /// <summary>The current hearts, or the stored number if there is no heart controller.</summary>
    public static int GetHeartCount()
    {
        if (HeartController.Instance is { } hearts)
            return hearts.currentHeartAmount;

        CustomLogger.Log("Heart count read from the stored preferences", CustomLogger.Color.Yellow);
        return Preferences.GetInt(HeartController.AmountKey);
    }

    public static int GetPiggyBankMoneyAmount() => GlobalVariables.GameData.PiggyBankMoneyAmount;

    public static bool IsPiggyBankFull() => GetPiggyBankMoneyAmount() >= Config.PiggyBankMoneyLimit;

    /// <summary>Stores and flushes whether the player owns no-ads (1 = yes).</summary>
    public static void SetRKMVersion(int value)
    {
        GlobalVariables.GameData?.HasPermanentNoAds = value == 1;
        Preferences.SetInt("Rkm_Version", value);
        Preferences.Flush();
    }

    public static CampaignIAPState GetCampaignIAPState() => Player switch
    {
        { IAP_Count: < 1 } => CampaignIAPState.NoIap,
        { HasIapOriginState: true, IapOriginIsRv: true } => CampaignIAPState.IapFromRv,
        _ => CampaignIAPState.IapFromNonRv,
    };

    /// <summary>True if the active ad set is based on rewarded ads; false if it isn't or can't be resolved.</summary>
    public static bool GetCurrentHasRvTierAccess() =>
        CurrentAdSetRvClassificationResolver.TryResolve(Config, out var isRvBased, out _) && isRvBased;

    /// <summary>The player has come far enough for races, and they are on.</summary>
    public static bool RaceActivationCondition()
    {
        if (Config is null)
            return false;

        var (isActive, firstStage) = Config.BigRaceSetup is { } race
            ? (race.raceActive, race.raceFirstStartTarget)
            : (Config.RaceActive, Config.RaceFirstStartTarget);
        return isActive && Player.CheckPointRealStage >= firstStage;
    }

    public static bool IsTutorialCompleted() => GlobalVariables.GameData.TutorialShownCount > 0;

    public static BarType GetBarType() => BarType.Newest;

    public static bool IsScaledEconomy() => Config.OverrideEconomy1 == 4;

    public static bool IsNewSlotPrices() => IsScaledEconomy();

    public static bool IsRefillType() => Config.OverrideEconomy1 is 4 or 5 or 6;

    public static bool IsIncrementalPlayOn() => Config.IncrementalPlayOn;

    static IEnumerable<VudoInfo> VudosInPlay => Level.VudoInfos.Where(static vudo => vudo.IsInPlay);
}
