using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.AncientAdventure;

/// <summary>
/// Keeps a day on the table by which it was played. The table is frozen into the player's record; if another one is served meanwhile,
/// the day is closed, or held while a reward is unpaid.
/// </summary>
public static class AncientAdventureCatalogMigration
{
    const int MostStages = 4096;
    const int TilesPerType = 4;

    static readonly string[] legacyKeys =
        [nameof(AncientAdventureSaveData.CatalogLayoutJson), nameof(AncientAdventureSaveData.CatalogRequiresReview), nameof(AncientAdventureSaveData.CatalogMigrationHistory)];

    /// <summary>The tile that was turned three times in the stored deck, if there is one.</summary>
    public static AncientAdventureTileTypes? GetCompletedMatch(AncientAdventureSaveData data)
    {
        if (data is not { MiniGameTiles.Count: AncientAdventureMiniGame.TileCount, MiniGameRevealed.Count: AncientAdventureMiniGame.TileCount })
            return null;

        var revealed = data.MiniGameTiles.Zip(data.MiniGameRevealed).Where(static tile => tile.Second).CountBy(static tile => tile.First);
        return revealed.Where(static type => type.Value >= AncientAdventureMiniGame.MatchRequired).Select(static type => (AncientAdventureTileTypes?)type.Key).FirstOrDefault();
    }

    public static bool HasCompletedMatch(AncientAdventureSaveData data) => GetCompletedMatch(data) is not null;

    /// <summary>A stage is won and its reward not yet paid.</summary>
    public static bool HasUnsettledReward(AncientAdventureSaveData data)
    {
        if (data.HasPendingReward || data.PendingRewardAmount > 0 || HasCompletedMatch(data))
            return true;

        if (data.CurrentStreakCount < 1)
            return false;

        if (data.CurrentStageIndex < 0 || data.CurrentStageIndex >= data.StageRewardsClaimed?.Count || data.StageRewardsClaimed is null)
            return true;

        return !data.StageRewardsClaimed[data.CurrentStageIndex]
            && (GetFrozenTarget(data) is not { } target || data.CurrentStreakCount >= target);
    }

    /// <summary>An empty record for a day. It keeps the mission number, the tutorials and the replaced records.</summary>
    /// <exception cref="InvalidDataException">The previous record still owes a reward.</exception>
    public static AncientAdventureSaveData NewCycle(AncientAdventureSaveData previous, int stages, string day, string layout)
    {
        if (stages is < 1 or > MostStages || previous.CatalogRequiresReview || HasUnsettledReward(previous))
            throw new InvalidDataException("An unsettled Ancient reward cannot be reset.");

        return CreateCycle(previous, stages, day, layout);
    }

    /// <summary>Keeps a copy of the record in its own history, before it is replaced.</summary>
    public static void RetainOriginal(AncientAdventureSaveData data)
    {
        var copy = EventSnapshotJson.Copy(data);
        copy.CatalogMigrationHistory = [];
        AddOnce(data.CatalogMigrationHistory, EventSnapshotJson.Serialize(copy));
    }

    /// <summary>The record as it has to be under the served table.</summary>
    /// <exception cref="InvalidDataException">The record or the table is incomplete.</exception>
    public static AncientAdventureSaveData Reconcile(AncientAdventureSaveData data, string layout, int stages, string today)
    {
        if (data is not { StageRewardsClaimed.Count: >= 1 and <= MostStages, CompletedTutorials: not null, CatalogMigrationHistory: not null }
            || stages is < 1 or > MostStages || string.IsNullOrWhiteSpace(layout) || layout == "null")
            throw new InvalidDataException("Ancient catalog migration needs a complete local record and setup.");

        var previous = EventSnapshotJson.Copy(data);
        var isEarlierDay = IsEarlierWindow(previous.LastEventDay, today);
        if (isEarlierDay && (previous.CatalogRequiresReview || HasUnsettledReward(previous)))
        {
            RetainOriginal(previous);
            return CreateCycle(previous, stages, today, layout);
        }

        if (previous.CatalogRequiresReview)
            return previous;

        if (HasCompletedMatch(previous))
            return Hold(previous);

        if (previous.StageRewardsClaimed.Count == stages && SameRewards(previous.CatalogLayoutJson, layout))
        {
            previous.CatalogLayoutJson = layout;
            return previous;
        }

        if (HasUnsettledReward(previous))
            return Hold(previous);

        if (IsUntouched(previous))
            return NewCycle(previous, stages, previous.LastEventDay, layout);

        RetainOriginal(previous);
        var next = NewCycle(previous, stages, today, layout);
        next.IsEventCompleted = !isEarlierDay;
        return next;
    }

    /// <summary>Freezes the table into a record that is older than this rule.</summary>
    /// <param name="sourceJson">The stored text.</param>
    /// <exception cref="InvalidDataException">The record can't be continued.</exception>
    public static AncientAdventureSaveData BindLocalDevelopmentCatalog(AncientAdventureSaveData data, string? sourceJson, string layout, int stages)
    {
        if (string.IsNullOrEmpty(sourceJson) || legacyKeys.Any(Json.ReadDocument(sourceJson).ContainsKey))
            return data;

        EventSnapshotJson.Read<AncientAdventureSaveData>(sourceJson);
        if (data.StageRewardsClaimed?.Count != stages)
            return data;

        var tiles = data.MiniGameTiles?.Count ?? 0;
        var isSound = data is { CurrentStageIndex: >= 0, CurrentStreakCount: >= 0, PendingRewardAmount: >= 0, CompletedTutorials: not null }
            && data.CurrentStageIndex < stages
            && tiles is 0 or AncientAdventureMiniGame.TileCount && tiles == (data.MiniGameRevealed?.Count ?? 0);
        if (!isSound)
            throw new InvalidDataException("The legacy Ancient record cannot use the session catalog.");

        if (tiles > 0 && Enum.GetValues<AncientAdventureTileTypes>().Any(type => data.MiniGameTiles!.Count(tile => tile == type) != TilesPerType))
            throw new InvalidDataException("The legacy Ancient deck is incomplete.");

        var bound = EventSnapshotJson.Copy(data);
        bound.CatalogLayoutJson = layout;
        AddOnce(bound.CatalogMigrationHistory, sourceJson);
        return bound;
    }

    /// <summary>Both tables ask for the same wins and pay the same.</summary>
    public static bool SameRewards(string? previous, string current)
    {
        if (string.IsNullOrWhiteSpace(previous))
            return false;

        try
        {
            return JToken.DeepEquals(RewardsOf(previous), RewardsOf(current));
        }
        catch (JsonException)
        {
            return false;
        }
    }

    static bool IsEarlierWindow(string? previous, string current) =>
        AncientAdventureDayWindow.TryWindowDate(previous, out var then) && AncientAdventureDayWindow.TryWindowDate(current, out var now) && then < now;

    static JObject RewardsOf(string layout)
    {
        var rewards = Json.ReadDocument(layout);
        rewards.Remove(nameof(AncientAdventureSetup.IsActive));
        rewards.Remove(nameof(AncientAdventureSetup.UnlockLevel));
        return rewards;
    }

    /// <summary>The wins that the current stage needs by the frozen table; null if that can't be told.</summary>
    static int? GetFrozenTarget(AncientAdventureSaveData data)
    {
        if (string.IsNullOrWhiteSpace(data.CatalogLayoutJson))
            return null;

        try
        {
            var targets = Json.ReadDocument(data.CatalogLayoutJson)[nameof(AncientAdventureSetup.StageLevelTargets)] as JArray;
            return targets?.ElementAtOrDefault(data.CurrentStageIndex) is JValue { Value: long and > 0 and <= int.MaxValue and var target } ? (int)target : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    static bool IsUntouched(AncientAdventureSaveData data) =>
        data is
        {
            IsOfferShown: false, IsEventCompleted: false, HasPendingEndScreen: false, HasPendingFailOffer: false, CurrentStageIndex: <= 0,
            CurrentStreakCount: <= 0, MiniGameTiles: null or [],
        }
        && !data.StageRewardsClaimed.Contains(true);

    static AncientAdventureSaveData Hold(AncientAdventureSaveData data)
    {
        data.CatalogRequiresReview = true;
        return data;
    }

    static AncientAdventureSaveData CreateCycle(AncientAdventureSaveData previous, int stages, string day, string layout) => new()
    {
        StageRewardsClaimed = [.. Enumerable.Repeat(false, stages)],
        LastEventDay = day,
        CatalogLayoutJson = layout,
        AnalyticsMissionID = previous.AnalyticsMissionID,
        CompletedTutorials = [.. previous.CompletedTutorials],
        CatalogMigrationHistory = [.. previous.CatalogMigrationHistory],
    };

    static void AddOnce(List<string> history, string text)
    {
        if (!history.Contains(text))
            history.Add(text);
    }
}
