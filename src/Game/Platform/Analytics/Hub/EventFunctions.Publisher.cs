/*
 * Builds the nested groups for the publisher SDK, apart from the flat fixed block of the game's
 * own events. AddFixedEventsForVrel starts from an empty dictionary and fills it with economy,
 * merge, sign-in, mission, lifetime win and prediction data. AddDDAEvents is separate and adds the
 * difficulty group to a dictionary that the caller may supply. The groups are written by key, so a
 * repeated key replaces the earlier value.
 */
using static Quenmarsh.Vellacor.Endless.GetSetPlayerDataValues;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The nested parameter groups that the publisher SDK expects.</summary>
partial class EventFunctions
{
    /// <summary>The publisher's mission type of main levels.</summary>
    public const string MainMissionType = "main";

    /// <summary>A main level's mission name is this, followed by the level number.</summary>
    public const string MainMissionPrefix = "main_";

    const string PublisherError = "Error in AddFixedEventsForVrel: ";

    public EventData AddFixedEventsForVrel(int realCheckPointOverride = 0)
    {
        var data = new EventData();
        AddGroup(data, AddEconomyAndMergeData, PublisherError);
        AddGroup(data, SaveSyncAnalytics.AppendSignedIn, PublisherError);
        AddGroup(data, block => AddMissionData(block, RealCheckPoint(realCheckPointOverride)), PublisherError);
        // Shared with the fixed block; it adds flat keys rather than a nested group, and nothing
        // when there is no saved game.
        AddGroup(data, AddLifetimeWins);
        AddGroup(data, AddPredictionData, "Error in AddFixedEventsForVrel Prediction: ");
        return data;
    }

    /// <summary>Adds the group "dda_data", unless it is already there.</summary>
    public EventData AddDDAEvents(EventData? additionalData = null)
    {
        // A null argument gets a new dictionary, so callers must use the returned one. An existing
        // group is kept and the difficulty data isn't read.
        var data = additionalData ?? [];
        if (!data.ContainsKey("dda_data"))
            AddGroup(data, AddDifficultyData, "Error in AddDDAEvents: ");

        return data;
    }

    internal static void AddPredictionFlags(EventData data)
    {
        var config = GlobalVariables.RemoteConfigRecord;
        data["IsLikelySpend7d"] = config.IsLikelySpend7d;
        data["IsNotLikelySpend7d80p"] = config.IsNotLikelySpend7d80p;
        data["IsLikelySpend7d95p"] = config.IsLikelySpend7d95p;
        data["IsNotLikelySpend7d90p"] = config.IsNotLikelySpend7d90p;
        data["IsNotLikelySpend7d95p"] = config.IsNotLikelySpend7d95p;
        data["IsLikelyTopSpend28d95p"] = config.IsLikelyTopSpend28d95p;
        data["IsLikelyTopSpend28d80p"] = config.IsLikelyTopSpend28d80p;
    }

    static void AddEconomyAndMergeData(EventData data)
    {
        data["economy_data"] = new EventData { ["coins_balance"] = GetMoney(), ["coins_spent"] = GetSpentMoneyInCheckpoint() };
        data["merge_data"] = new EventData { ["deal_count"] = GetDealCount(), ["merge_count"] = GetMergeCount() };
    }

    /// <summary>
    /// Level 12 gives the name "main_12" and the id 12. Attempt and step come from the player's
    /// current data even when the level is overridden. VrelAdsMissionProgressContext looks up
    /// "mission_id" and "mission_attempt" by these names, so renaming them here would empty its ad
    /// data.
    /// </summary>
    static void AddMissionData(EventData data, int level) => data["mission_data"] = new EventData
    {
        ["mission_type"] = MainMissionType,
        ["mission_name"] = MainMissionPrefix + level,
        ["mission_id"] = level,
        ["mission_attempt"] = GetAttemptId(LevelAttemptTypes.level_up),
        ["step_count"] = GetCheckPointStage(),
    };

    static void AddPredictionData(EventData data)
    {
        // The flags are written into the nested group, not the top level; AddPredictionFlags works
        // on whichever dictionary it is given.
        var prediction = new EventData { ["prediction_type"] = Prediction };
        AddPredictionFlags(prediction);
        data["prediction_data"] = prediction;
    }

    /// <summary>
    /// Version 0 still sends the group, with a null dda_group and an empty dda_effect. The effects
    /// are also empty when there is no controller.
    /// </summary>
    static void AddDifficultyData(EventData data) => data["dda_data"] = new EventData
    {
        ["dda_version"] = DDAVersion,
        ["dda_group"] = DDAVersion == 0 ? null : DDAController.FormatDDAGroup(SavedDifficulty),
        ["dda_effect"] = (DDAVersion == 0 ? null : DDAController.Instance?.GetCurrentLevelEffects()) ?? [],
    };
}
