namespace Quenmarsh.Collection;

/// <summary>A tapped card, and the screen position from which its close-up flies in.</summary>
public sealed record CardDetailPayload(CollectionSetData SetData, CollectionCardInfo CardInfo, Vector3 StartPosition);

/// <summary>A tapped special coin, and the screen position from which its close-up flies in.</summary>
public sealed record SpecialVudoDetailPayload(CollectionSetData SetData, Vector3 StartPosition);

/// <summary>A bonus chest that the player chose to buy, with its price at that moment.</summary>
public sealed record CollectionChestOpeningPayload(
    BonusChestTier ChestTier, int ChestCost, CollectionChestData ChestData, List<CollectionReward> ChestRewards);
