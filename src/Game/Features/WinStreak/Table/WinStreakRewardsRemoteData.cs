namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The gifts on the steps of a win streak.</summary>
public sealed class WinStreakRewardsRemoteData
{
    public int LevelCount = 50;
    public List<GiftData> GiftList = [];
    public bool IsRemoteOverride;

    public static WinStreakRewardsRemoteData CreateDefault() => BuiltInSetups.Read<WinStreakRewardsRemoteData>("win-streak/classic");

    /// <summary>The built-in table that includes card packs.</summary>
    public static WinStreakRewardsRemoteData CreateAfterCollectionDefault() =>
        BuiltInSetups.Read<WinStreakRewardsRemoteData>("win-streak/after-collection");

    public static WinStreakRewardsRemoteData GetDefaultForCollectionRewardVersion(int collectionRewardVersion) =>
        collectionRewardVersion < 1 ? CreateDefault() : CreateAfterCollectionDefault();

    /// <summary>Null when the text holds no gifts. Malformed text throws.</summary>
    public static WinStreakRewardsRemoteData? FromJson(string? json, int collectionRewardVersion)
    {
        if (string.IsNullOrWhiteSpace(json) || Json.Read<WinStreakRewardsRemoteData>(json) is not { } table || !table.HasGiftData())
            return null;

        table.Normalize();
        table.IsRemoteOverride = true;
        return collectionRewardVersion > 0 ? GetEffectiveAfterCollectionData(table) : table;
    }

    /// <summary>The given table if it has a card pack, otherwise the built-in one that has.</summary>
    public static WinStreakRewardsRemoteData GetEffectiveAfterCollectionData(WinStreakRewardsRemoteData? data)
    {
        data?.Normalize();
        return HasAnyPackReward(data) ? data : CreateAfterCollectionDefault();
    }

    public static bool HasData([NotNullWhen(true)] WinStreakRewardsRemoteData? data) => data?.HasGiftData() == true;

    public static bool HasAnyPackReward([NotNullWhen(true)] WinStreakRewardsRemoteData? data) =>
        HasData(data) && data.GiftList.SelectMany(static step => step.GiftList).Any(static gift => gift is not null && IsPackGift(gift.GiftType));

    public static bool IsPackGift(GiftTypes giftType) => giftType is >= GiftTypes.PACK_BROWN and <= GiftTypes.PACK_LEGEND;

    public bool HasGiftData() => GiftList is { Count: > 0 };

    public void Normalize()
    {
        GiftList = GiftList?.ConvertAll(static step => step ?? new GiftData()) ?? [];
        GiftList.ForEach(static step => step.GiftList ??= []);
    }

    public string ToJson()
    {
        Normalize();
        return Json.Write(this);
    }

    /// <summary>A deep copy without the gifts that can't be paid: unknown types, and amounts below 1.</summary>
    public WinStreakTypeProperties ToRuntimeTypeProperties(int durationInMinutes, string runtimeName)
    {
        var steps = BuiltInSetups.Clone(GiftList);
        steps.ForEach(static step => step.GiftList.RemoveAll(static gift => gift is not { GiftAmount: > 0 } || !Enum.IsDefined(gift.GiftType)));
        return new() { Name = runtimeName, WinStreakDurationInMinutes = durationInMinutes, LevelCount = Math.Max(1, LevelCount), GiftList = steps };
    }
}
