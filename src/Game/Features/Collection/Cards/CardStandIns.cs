using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Chooses the running season. Delete this file when the real manager and save exist.</summary>
[StandIn("card collection")]
public sealed class CollectionManager : Component
{
    public static CollectionManager? Instance => The<CollectionManager>();

    public CollectionSeasonData? ActiveSeason => null;
}

[StandIn("card collection")]
static class CardStandIns
{
    extension(CollectionSaveManager.SaveData data)
    {
        public int currentLoopIndex => 0;
    }

    public static int GetAmount(this CollectionReward reward) => GetSetPlayerDataValues.IsScaledEconomy() ? reward.scaledAmount : reward.amount;
}
