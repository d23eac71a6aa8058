using Newtonsoft.Json;

namespace Races.RaceCommon.Scripts.Core;

/// <summary>The small stored values of one race, under its key prefix, such as "space_race_". Setters don't write to the disk.</summary>
public sealed class RaceRepository(string prefix)
{
    public const string OpponentsKey = "RacerOpponentsData";
    public const string SettlementKey = "LeagueSettlement";
    public const string PendingRewardKey = "PendingRewardTx";

    /// <summary>Not the claim and the packs of the race, which must still be paid, nor its offer cooldown.</summary>
    static readonly string[] clearedKeys =
    [
        "PlayCount", "LastOrder", "RejectRaceCount", OpponentsKey, "InfoButtonTutorialShowed", "RewardCanBeClaimable", "StartScore",
        "TargetScore", "LeagueIndex", SettlementKey, "CurrentCycleId", "HasPromotedInCycle", "HasParticipatedInCycle",
    ];

    /// <summary>The level at which the current stage began; negative for none.</summary>
    public float StartScore { get => Preferences.GetFloat(prefix + "StartScore", -1); set => Preferences.SetFloat(prefix + "StartScore", value); }

    /// <summary>The level at which the stage's target is reached; negative for none.</summary>
    public float TargetScore { get => Preferences.GetFloat(prefix + "TargetScore", -1); set => Preferences.SetFloat(prefix + "TargetScore", value); }

    /// <summary>The number of runs started.</summary>
    public int PlayCount { get => Preferences.GetInt(prefix + "PlayCount"); set => Preferences.SetInt(prefix + "PlayCount", value); }

    public bool RewardCanBeClaimable
    {
        get => Preferences.GetFlag(prefix + "RewardCanBeClaimable");
        set => Preferences.SetFlag(prefix + "RewardCanBeClaimable", value);
    }

    /// <summary>Offers rejected today.</summary>
    public int RejectRaceCount { get => Preferences.GetInt(prefix + "RejectRaceCount"); set => Preferences.SetInt(prefix + "RejectRaceCount", value); }

    /// <summary>The player's rank as last shown.</summary>
    public int LastOrder { get => Preferences.GetInt(prefix + "LastOrder", 1); set => Preferences.SetInt(prefix + "LastOrder", value); }

    public bool InfoButtonTutorialShowed
    {
        get => Preferences.GetFlag(prefix + "InfoButtonTutorialShowed");
        set => Preferences.SetFlag(prefix + "InfoButtonTutorialShowed", value);
    }

    /// <summary>The calendar cycle that the next two flags belong to.</summary>
    public string CurrentCycleId { get => GetString("CurrentCycleId"); set => SetString("CurrentCycleId", value); }

    public bool HasPromotedInCycle
    {
        get => Preferences.GetFlag(prefix + "HasPromotedInCycle");
        set => Preferences.SetFlag(prefix + "HasPromotedInCycle", value);
    }

    public bool HasParticipatedInCycle
    {
        get => Preferences.GetFlag(prefix + "HasParticipatedInCycle");
        set => Preferences.SetFlag(prefix + "HasParticipatedInCycle", value);
    }

    public int GetLeagueIndex(int fallback) => Preferences.GetInt(prefix + "LeagueIndex", fallback);

    public void SetLeagueIndex(int value) => Preferences.SetInt(prefix + "LeagueIndex", Math.Max(0, value));

    public string GetString(string name) => Preferences.GetText(prefix + name);

    public void SetString(string name, string value) => Preferences.SetText(prefix + name, value);

    public void DeleteKey(string name) => Preferences.Delete(prefix + name);

    /// <summary>The record in a stored text, or null. A damaged text is logged and moved to a second key, so that it can't block the race.</summary>
    public T? Read<T>(string name, Func<T, bool> isValid) where T : class
    {
        var text = GetString(name);
        if (text == "")
            return null;

        try
        {
            if (Json.Read<T>(text) is { } record && isValid(record))
                return record;
        }
        catch (JsonException)
        {
            // Handled like a record with invalid values.
        }

        SetAside(name);
        return null;
    }

    /// <summary>Moves a text that can't be used to a second key.</summary>
    public void SetAside(string name)
    {
        Log.Warning($"The stored '{prefix}{name}' is damaged and was moved to '{prefix}{name}_Damaged'");
        SetString($"{name}_Damaged", GetString(name));
        DeleteKey(name);
        Save();
    }

    public void Write(string name, object record) => SetString(name, Json.Write(record));

    /// <summary>Writes all preferences to the disk. Returns false if that failed.</summary>
    public bool Save() => Preferences.Flush();

    public void ClearAll()
    {
        foreach (var name in clearedKeys)
            DeleteKey(name);

        Save();
    }
}
