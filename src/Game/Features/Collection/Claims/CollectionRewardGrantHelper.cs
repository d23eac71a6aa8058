using GiftBox.Common;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Grants the collection's rewards and sends its economy reports.</summary>
public static class CollectionRewardGrantHelper
{
    public const string VrelEconomyEventName = "collection";

    /// <summary>For example "collection3"; also the source of the packs that claims pay.</summary>
    public static string TelemetryEconomyEventName => $"{VrelEconomyEventName}{HistoricalId}";

    static int? HistoricalId => CollectionSaveManager.Instance?.CurrentData.userHistoricalCollectionID;

    /// <summary>Adds gold, boosters or hearts. Returns the line for the economy report, or null if nothing was granted.</summary>
    public static MProduct? GrantInventoryReward(ItemName item, int amount)
    {
        var reward = new ItemReward(item, amount);
        if (reward.Grant())
            return reward.Product;

        CustomLogger.Log($"Collection reward grant skipped. Unsupported ItemName: {item}", CustomLogger.Color.Yellow);
        return null;
    }

    /// <summary>Grants the items, opens the packs and reports.</summary>
    public static void GrantRewards(IEnumerable<CollectionReward?>? rewards, string economyEventName) =>
        Grant(CreateRewardStructs(rewards), economyEventName);

    public static void GrantRewardWithoutPopup(CollectionReward? reward, Action? onCompleted = null)
    {
        GrantRewards([reward], TelemetryEconomyEventName);
        onCompleted?.Invoke();
    }

    /// <summary>Shows the rewards, and grants them when they have flown to their counters.</summary>
    /// <param name="owedIn">The list that already keeps them for recovery; otherwise the popup's own list does.</param>
    public static void ShowRewardPopup(
        IEnumerable<CollectionReward?>? rewards, Action? onCompleted = null, bool useAlternateFlyTargets = false, RecoveryList? owedIn = null)
    {
        var entries = CreateRewardStructs(rewards);
        if (entries.Count == 0)
        {
            onCompleted?.Invoke();
            return;
        }

        var eventName = TelemetryEconomyEventName;
        if (GiveRewardPopup.Instance is not { } popup)
        {
            CustomLogger.Log("Collection reward popup is missing. Granting rewards without popup.", CustomLogger.Color.Yellow);
            Finish();
            return;
        }

        GiveRewardPopUpRegistry.SetRewardPopUp(new GiveRewardPopupRewardsSO
        {
            Rewards = [.. entries],
            OnCompleted = Finish,
            UseAlternateFlyTargets = useAlternateFlyTargets,
            CallClaimAfterAnimations = true,
            ShowChest = false,
            ChangeMoneyAmount = false,
            ShowCongratulation = false,
            DisableRewardPersistence = owedIn is not null,

            // These rewards come from the album tab, which owns no pipeline action.
            ShouldRemovePipelineAction = false,
        });
        popup.DrawRewards();

        void Finish()
        {
            if (owedIn is null)
                Grant(entries, eventName);
            else
                owedIn.Settle(entries, () => Grant(entries, eventName));

            onCompleted?.Invoke();
        }
    }

    /// <summary>The rewards that pay something, in the running economy's amounts.</summary>
    public static List<ItemReward> CreateRewardStructs(IEnumerable<CollectionReward?>? rewards) =>
        [.. (rewards ?? []).OfType<CollectionReward>().Select(static reward => reward.ToReward()).Where(static reward => reward.Amount > 0)];

    internal static void ReportEarned(MProduct product) =>
        Report(new(ProcessType.Earned, ProcessName.InGame) { ReceivedList = { product } }, HistoricalId);

    internal static void Report(MProductData record, int? historicalId) => Report(record, $"{VrelEconomyEventName}{historicalId}");

    static void Report(MProductData record, string telemetryName)
    {
        if (record.ReceivedList.Count == 0)
            return;

        EventManager.Instance?.SendEconomyEventToVrel(VrelEconomyEventName, record);
        EventManager.Instance?.SendEconomyEventToTelemetry(telemetryName, record);
    }

    static void Grant(List<ItemReward> rewards, string economyEventName)
    {
        var record = new MProductData(ProcessType.Earned, ProcessName.InGame);
        foreach (var reward in rewards.Where(static reward => !reward.IsPack))
        {
            if (GrantInventoryReward(reward.Item, reward.Amount) is { } product)
                record.ReceivedList.Add(product);
        }

        CollectionPackRewardHelper.OpenPackFromItemNames(CollectionPackRewardHelper.PacksOf(rewards), inPipeline: false, economyEventName);
        Report(record, economyEventName);
    }
}
