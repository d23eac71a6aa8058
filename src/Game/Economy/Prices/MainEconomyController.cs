namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Provides all gold prices and base rewards. Economies 1 to 4 use only their blueprint; 5 and 6 take boosters and rewards from the
/// remote configuration; any other value has no blueprint.
/// </summary>
public sealed class MainEconomyController : Component
{
    const int MaxPriceRises = 3;
    const int PlayOnRiseWithoutBlueprint = 300;

    EconomyBlueprintSCO? blueprint;
    int selectedEconomy = -1;

    public static MainEconomyController? Instance => The<MainEconomyController>();

    static RemoteConfigData Config => GlobalVariables.RemoteConfigRecord;

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    /// <summary>Selected once per scene, except that economy 0 takes effect immediately.</summary>
    EconomyBlueprintSCO? Blueprint
    {
        get
        {
            SetSelectedEconomyBlueprint();
            return Config.OverrideEconomy1 == 0 ? null : blueprint;
        }
    }

    /// <summary>The blueprint of economy 4, which defines every value.</summary>
    EconomyBlueprintSCO? WholeBlueprint => Blueprint is { } found && selectedEconomy == 4 ? found : null;

    /// <summary>The blueprint for the table reward. Economy 5 takes that from the level.</summary>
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

    public float GetStartMoneyAmount() => WholeBlueprint?.StartMoneyAmount ?? Level.StartMoneyAmount;

    /// <summary>The reward for the current level.</summary>
    public int GetLevelUpRewardAmount() => GetLevelUpRewardAmount(GetSetPlayerDataValues.GetCheckPointRealStage());

    public int GetLevelUpRewardAmount(int checkpointId) =>
        TryGetDDALevelRewardAmount(checkpointId, out var amount) ? amount : GetLegacyLevelUpRewardAmount();

    /// <summary>False if the difficulty engine doesn't set the reward.</summary>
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

    /// <summary>The current play-on price. Except in economy 4, it can rise with each play-on in a level.</summary>
    public int GetCalculatedPlayOnPrice()
    {
        if (WholeBlueprint is { } whole)
            return whole.PlayOnBasePrice;

        var rises = GetSetPlayerDataValues.IsIncrementalPlayOn()
            ? Math.Clamp(GetSetPlayerDataValues.GetPlayOnIncreasePriceCountInCP(), 0, MaxPriceRises)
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
