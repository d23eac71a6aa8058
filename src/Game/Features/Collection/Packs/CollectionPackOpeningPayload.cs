using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>One request to show packs, one after another.</summary>
public sealed class CollectionPackOpeningPayload
{
    public required CollectionPackData PackData { get; init; }

    /// <summary>Shows the welcome title and ends with the tutorial.</summary>
    public bool IsWelcomePack { get; init; }

    public List<CollectionPackData> RemainingPacks { get; init; } = [];

    /// <summary>The contents of a bonus chest. What isn't a pack is granted after the last pack.</summary>
    public List<CollectionReward>? ChestRewards { get; init; }

    /// <summary>Where the packs come from, for analytics.</summary>
    public string Source { get; init; } = "";

    public int? MainPagePipelineActionPriorityOverride { get; init; }

    /// <summary>Called once, when the screen has closed after the last pack.</summary>
    public Action? OnPackOpeningSequenceFullyClosed { get; set; }

    /// <summary>Called for each pack once its cards are saved, or found to be delivered already.</summary>
    public Action<ItemName>? OnPackPersisted { get; init; }

    public string? RacePackDeliveryId { get; init; }

    /// <summary>One per pack, starting with <see cref="PackData"/>.</summary>
    public IReadOnlyList<string>? PackDeliveryIds { get; init; }
}
