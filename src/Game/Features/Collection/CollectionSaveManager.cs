/*
 * Keeps the owned cards, claimed sets and star balance in memory on a component that callers reach
 * through a nullable instance.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The card collection's save. It is in no scene yet.</summary>
[StandIn("card collection")]
public sealed class CollectionSaveManager : Component
{
    public static CollectionSaveManager? Instance => The<CollectionSaveManager>();

    public SaveData CurrentData { get; } = new();

    /// <summary>
    /// A balance of 0 with false means that there is no save manager; with true it is the stored
    /// balance.
    /// </summary>
    public static bool TryGetLoadedStarBalance(out int balance)
    {
        balance = Instance?.CurrentData.starBalance ?? 0;
        return Instance is not null;
    }

    public sealed class SaveData
    {
        public List<string> ownedCardIDs = [];
        public List<string> claimedSetRewardIDs = [];
        public int starBalance;
    }
}
