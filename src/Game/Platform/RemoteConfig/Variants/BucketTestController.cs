/*
 * Steps through a fixed array of buckets and keeps only the picked index, in Preferences. Each
 * read goes back to that stored value, so there is no copy here to keep in step.
 */
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Lets a tester pick a test bucket in the debug panel and stores the choice.</summary>
public sealed class BucketTestController : Component
{
    const string BucketKey = "BucketTest";

    static readonly BucketTestData[] buckets = [new(DdaTableSchedule.SawHardBucket, "Saw hard"), new(DdaTableSchedule.SawChainBucket, "Saw chain")];

    public BucketTestData Bucket => buckets[Index];

    /// <summary>
    /// Clamped on reading too: a stored 5 gives index 1, the last bucket.
    /// </summary>
    static int Index => Math.Clamp(Preferences.GetInt(BucketKey), 0, buckets.Length - 1);

    public void OnPlusButtonClicked() => ChangeBucket(1);

    public void OnMinusButtonClicked() => ChangeBucket(-1);

    public void ChangeBucket(int step) => Preferences.SetInt(BucketKey, Math.Clamp(Index + step, 0, buckets.Length - 1));
}

public sealed record BucketTestData(int BucketNumber, string BucketName);
