using Races.RaceEngineModule.Scripts.Data;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>
/// Lines of an old race claim that may have been paid already. They are held back for good;
/// the record keeps the claim's text, should the player ask.
/// </summary>
public sealed class LegacyRaceRewardReview
{
    public string RaceId = "";
    public string TransactionId = "";
    public string SourceJson = "";
    public List<int> RewardIndexes = [];

    /// <summary>Refuses a review whose lines aren't in doubt in the claim it keeps.</summary>
    public static void Validate(LegacyRaceRewardReview? review)
    {
        var complete = review is { RewardIndexes.Count: > 0 }
            && !string.IsNullOrWhiteSpace(review.RaceId)
            && !string.IsNullOrWhiteSpace(review.TransactionId)
            && !string.IsNullOrWhiteSpace(review.SourceJson)
            && review.RewardIndexes.Distinct().Count() == review.RewardIndexes.Count;
        if (!complete)
            throw new InvalidDataException("Legacy race support record is incomplete.");

        var source = Json.Read<RewardTransaction>(review!.SourceJson);
        if (source is not { persistenceVersion: 0, rewards: not null }
            || !IsEmptyOr(review.RaceId, source.raceId)
            || !IsEmptyOr(review.TransactionId, source.transactionId))
            throw new InvalidDataException("Legacy race support source does not match its identity.");

        if (!review.RewardIndexes.TrueForAll(index => IsOwed(source, index) && IsUncertain(source, index)))
            throw new InvalidDataException("Legacy race support index has no matching source obligation.");
    }

    /// <summary>Nobody can tell any more whether this line of an old claim was paid.</summary>
    public static bool IsUncertain(RewardTransaction source, int index) =>
        source.isConsumed
        || source.inventoryRewardsDelivered
        || source.committedRewardIndexes?.Contains(index) is true
        || source.deliveredRewardIndexes?.Contains(index) is true
        || (source.packManifestInitialized && IsPack(source.rewards[index]));

    static bool IsOwed(RewardTransaction source, int index) =>
        index >= 0
        && index < source.rewards.Count
        && source.rewards[index] is { count: > 0 } line
        && RewardDataExtensions.TryGetRewardType(line.raceRewardType, out _);

    static bool IsPack(RewardData? line) => line?.raceRewardType?.StartsWith("PACK_", StringComparison.OrdinalIgnoreCase) is true;

    static bool IsEmptyOr(string expected, string? text) => string.IsNullOrEmpty(text) || text == expected;
}
