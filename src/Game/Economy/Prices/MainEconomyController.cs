namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Every coin price and base reward of the core game. The configured economy decides who answers: 1 to 4 go by their blueprint
/// alone; 5 and 6 take boosters and rewards from the configuration and the rest from theirs; 0 has none.
/// </summary>
public sealed class MainEconomyController : Component
{
    const int MostPriceRises = 3;
    const int PlayOnRiseWithoutBlueprint = 300;

    EconomyBlueprintSCO? blueprint;
    int selectedEconomy = -1;

    public static MainEconomyController? Instance => The<MainEconomyController>();

    static RemoteConfigData Config => GlobalVariables.RemoteConfigRecord;

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    /// <summary>The blueprint of the economy that was in force at the first question. Switching economies off counts at once.</summary>
    EconomyBlueprintSCO? Blueprint
    {
        get
        {
            SetSelectedEconomyBlueprint();
            return Config.OverrideEconomy1 == 0 ? null : blueprint;
        }
    }

    /// <summary>The blueprint, if it answers everything.</summary>
    EconomyBlueprintSCO? WholeBlueprint => Blueprint is { } found && selectedEconomy == 4 ? found : null;

    /// <summary>The blueprint's, but economy 5 leaves the reward for a table to the level.</summary>
    EconomyBlueprintSCO? TableBlueprint => Blueprint is { } found && selectedEconomy != 5 ? found : null;

    public void SetSelectedEconomyBlueprint()
    {
        if (selectedEconomy >= 0)
            return;

        selectedEconomy = Config.OverrideEconomy1 switch
        {
            >= 1 and <= 4 => 4,
            5 => 5,
            6 => 6,
            _ => 0,
        };
        if (selectedEconomy > 0)
            blueprint = DataFolder.Assets.Read<EconomyBlueprintSCO>($"economy/economy-{selectedEconomy}", EconomyBlueprintSCO.FindErrors);
    }

    /// <summary>The coins that a new game starts with.</summary>
    public float GetStartMoneyAmount() => WholeBlueprint?.StartMoneyAmount ?? Level.StartMoneyAmount;

    /// <summary>For the level in play.</summary>
    public int GetLevelUpRewardAmount() => GetLevelUpRewardAmount(GetSetPlayerDataValues.GetCheckPointRealStage());

    /// <param name="checkpointId">The number of the level.</param>
    public int GetLevelUpRewardAmount(int checkpointId) =>
        TryGetDDALevelRewardAmount(checkpointId, out var amount) ? amount : GetLegacyLevelUpRewardAmount();

    /// <summary>What the difficulty engine gives for a level; false while it has no say.</summary>
    public bool TryGetDDALevelRewardAmount(int checkpointId, out int rewardAmount)
    {
        rewardAmount = 0;
        if (Config is null or { DDAVersion: 0 })
            return false;

        if (DDAController.Instance is { } difficulty)
            return difficulty.TryGetLevelCompleteRewardAmount(checkpointId, out rewardAmount);

        CustomLogger.Log(
            $"MainEconomyController: CP={checkpointId} icin DDA level odulu cozumlenemedi. Reason=DDAControllerNull, LegacyRewardFallback=True.",
            CustomLogger.Color.Yellow,
            CustomLogger.LogTyle.DDA_Tech);
        return false;
    }

    public int GetLegacyLevelUpRewardAmount() => WholeBlueprint?.LevelUpRewardAmount ?? Config.LevelUpRewardAmount;

    public float GetTableCompleteReward() => TableBlueprint?.TableCompleteReward ?? Level.LevelEndMinReward;

    public int GetUndoPrice() => WholeBlueprint?.UndoPrice ?? Config.InGameUndoPrice;

    public int GetRentPrice() => WholeBlueprint?.RentPrice ?? Config.InGameRentPrice;

    public int GetFreeMovePrice() => WholeBlueprint?.FreeMovePrice ?? Config.InGameFreeMovePrice;

    public int GetShufflePrice() => WholeBlueprint?.ShufflePrice ?? Config.InGameShufflePrice;

    public int GetReversePrice() => WholeBlueprint?.ReversePrice ?? Config.InGameReversePrice;

    public int GetHammerPrice() => WholeBlueprint?.HammerPrice ?? Config.InGameHammerPrice;

    public int GetPlayOnBasePrice() => WholeBlueprint?.PlayOnBasePrice ?? Config.NMMPlayPriceEndless;

    /// <summary>What playing on costs now. It may rise with each time in the same level; economy 4 knows one price only.</summary>
    public int GetCalculatedPlayOnPrice()
    {
        if (WholeBlueprint is { } whole)
            return whole.PlayOnBasePrice;

        var rises = GetSetPlayerDataValues.IsIncrementalPlayOn()
            ? Math.Clamp(GetSetPlayerDataValues.GetPlayOnIncreasePriceCountInCP(), 0, MostPriceRises)
            : 0;
        return Blueprint is { } partial
            ? partial.PlayOnBasePrice + rises * partial.PlayOnAdditionalPrice
            : Config.NMMPlayPriceEndless + rises * PlayOnRiseWithoutBlueprint;
    }

    /// <summary>For one heart.</summary>
    public int GetHeartPrice() => Blueprint?.HeartPrice ?? Config.HeartBuyPrice;

    /// <summary>The usual price of a locked slot; -1 when the economy sets none.</summary>
    public int GetSlotPriceState1() => Config.OverrideEconomy1 == 1 ? -1 : Blueprint?.SlotPriceState1 ?? -1;

    /// <summary>The price of a slot that lies further ahead; -1 when the economy sets none.</summary>
    public int GetSlotPriceState2() => Blueprint?.SlotPriceState2 ?? -1;

    /// <inheritdoc cref="GetSlotPriceState2"/>
    public int GetSlotPriceState3() => Blueprint?.SlotPriceState3 ?? -1;
}
