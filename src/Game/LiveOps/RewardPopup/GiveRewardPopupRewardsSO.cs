namespace Quenmarsh.Vellacor.Endless;

/// <summary>One request to the shared reward popup: the rewards, and how to present, pay and recover them.</summary>
public sealed class GiveRewardPopupRewardsSO
{
    public List<RewardChestWithAnimation.RewardChestRewardStruct> Rewards { get; init; } = [];

    /// <summary>Runs when the popup clears, or after the flights if <see cref="CallClaimAfterAnimations"/> is set.</summary>
    public Action? OnCompleted { get; init; }

    /// <summary>Replaces the congratulation.</summary>
    public Phrase Title { get; init; }

    public Action? OnMoneyFlyProgress { get; init; }

    public Action? OnHeartFlyCompleted { get; init; }

    public bool ShowChest { get; init; } = true;

    /// <summary>The chest's look; set it to the chest that the requester showed as the prize.</summary>
    public ChestTier ChestTier { get; init; } = ChestTier.Gold;

    /// <summary>The popup adds the gold to the wallet when it clears.</summary>
    public bool ChangeMoneyAmount { get; init; } = true;

    /// <summary>Without a chest, shows the rewards in place. With neither, the popup clears at once.</summary>
    public bool ShowCongratulation { get; init; } = true;

    /// <summary>The player has tapped CLAIM before. The rewards stand long enough to be read, and then fly without another tap.</summary>
    public bool IsClaimed { get; init; }

    public bool CallClaimAfterAnimations { get; init; }

    public bool SuppressFlyAnimation { get; init; }

    /// <summary>Before drawing, grants the rewards that an interrupted popup saved.</summary>
    public bool ClaimSavedRewardsOnDraw { get; init; } = true;

    public bool SkipTimedHeartInRecoverySave { get; init; }

    public bool SkipCollectionPacksInRecoverySave { get; init; }

    /// <summary>The popup neither writes nor deletes the recovery record.</summary>
    public bool DisableRewardPersistence { get; init; }

    public bool AnimateInPlaceRewardScale { get; init; } = true;

    public bool UseAlternateFlyTargets { get; init; }

    /// <summary>The popup removes its action from the home pipeline when it clears.</summary>
    public bool ShouldRemovePipelineAction { get; init; } = true;
}

/// <summary>The reward popup's recovery record, as stored in the preferences.</summary>
public sealed class GiveRewardPopupRewardsSerializable
{
    public List<GiveRewardPopupRewardData> Rewards = [];
}

public sealed class GiveRewardPopupRewardData
{
    public ItemName ItemName;
    public float Amount;
}
