using System.Runtime.CompilerServices;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The combo rush's state in the preferences, one key per value. The property names are part of the keys.</summary>
public static class MergeComboSaveLoadController
{
    public const string RacersKey = Prefix + "MergeComboRacerDatas";

    const string Prefix = "MergeCombo_";
    const string OfferCountKey = Prefix + "OfferCount";
    const int FirstLoopIndex = 2;

    /// <summary>They are the player's, whatever cycle runs.</summary>
    static readonly string[] playerKeys =
    [
        Prefix + nameof(MergeComboBarClickTutorialCompleted), Prefix + nameof(MergeComboLastBucketID),
        MergeComboEventListener.LastCompletedKey, "MergeCombo" + PendingCollectionPackStoreData.KeySuffix,
    ];

    /// <summary>The next cycle begins with them, but one that comes back brings its own.</summary>
    static readonly string[] counterKeys = [OfferCountKey, Prefix + nameof(MergeComboLoopIndex), Prefix + nameof(MergeComboLoopIndexIncremental)];

    /// <summary>Points in the in-level bar towards the milestone being filled.</summary>
    public static float MergeComboPoint { get => GetFloat(); set => SetFloat(value); }

    /// <summary>Seconds played while the event runs.</summary>
    public static float MergeComboEventPlayTime { get => GetFloat(); set => SetFloat(value); }

    /// <summary>The next milestone to claim, from 1.</summary>
    public static int MergeComboLevel { get => GetInt(1); set => SetInt(value); }

    public static int MergeComboLevelLastCollected { get => GetInt(); set => SetInt(value); }

    /// <summary>The index of the current multiplier.</summary>
    public static int MergeComboStreakCount { get => GetInt(); set => SetInt(value); }

    /// <summary>The index before its last change.</summary>
    public static int MergeComboStreakCountBefore { get => GetInt(); set => SetInt(value); }

    /// <summary>The scenario, from the easiest.</summary>
    public static int MergeComboLoopIndex { get => GetInt(FirstLoopIndex); set => SetInt(value); }

    /// <summary>Cycles that have ended.</summary>
    public static int MergeComboLoopIndexIncremental { get => GetInt(); set => SetInt(value); }

    /// <summary>1 from the offer until the cycle is closed.</summary>
    public static int MergeComboOffered { get => GetInt(); set => SetInt(value); }

    /// <summary>Levels that got stuck during the event.</summary>
    public static int MergeComboNmmCount { get => GetInt(); set => SetInt(value); }

    /// <summary>Levels restarted during the event.</summary>
    public static int MergeComboFailCount { get => GetInt(); set => SetInt(value); }

    /// <summary>The most slots merged at once during the event.</summary>
    public static int MergeComboMaxComboCount { get => GetInt(); set => SetInt(value); }

    /// <summary>1 once the rewards screen was opened.</summary>
    public static int MergeComboBarClickTutorialCompleted { get => GetInt(); set => SetInt(value); }

    /// <summary>All points of the event, also those lost later. The rivals follow it.</summary>
    public static int MergeComboTotalPoints { get => GetInt(); set => SetInt(value); }

    /// <summary>The variant that the saved progress belongs to: 0 off, 1 without the race, 2 with it.</summary>
    public static int MergeComboLastBucketID { get => GetInt(); set => SetInt(value); }

    /// <summary>1 while the race reward claim screen is open.</summary>
    public static int MergeComboRewardOffered { get => GetInt(); set => SetInt(value); }

    public static int MergeComboState { get => GetInt((int)MergeComboStates.ACTIVATED); set => SetInt(value); }

    /// <summary>Points within the milestone being filled.</summary>
    public static int MergeComboPointsInSlider { get => GetInt(); set => SetInt(value); }

    /// <summary>The milestone being filled, from 1.</summary>
    public static int MergeComboStage { get => GetInt(1); set => SetInt(value); }

    /// <summary>1 once the result of the race was closed.</summary>
    public static int MergeComboCompleteClaimed { get => GetInt(); set => SetInt(value); }

    /// <summary>Points brought home. Those beyond them are lost when the player gives up the level.</summary>
    public static int MergeComboPointsInMenuBar { get => GetInt(); set => SetInt(value); }

    /// <summary>Points earned, including the level in play.</summary>
    public static int MergeComboTotalPointsInMenu { get => GetInt(); set => SetInt(value); }

    /// <summary>The level at which points were last brought home.</summary>
    public static int MergeComboHomePageLastUpdateLevel { get => GetInt(); set => SetInt(value); }

    /// <summary>The end of the cycle.</summary>
    public static DateTime? MergeComboTargetTimer { get => GetTime(); set => SetTime(value); }

    public static DateTime? MergeComboRaceLastCheckTime { get => GetTime(); set => SetTime(value); }

    public static DateTime? MergeComboNextOfferTime { get => GetTime(); set => SetTime(value); }

    public static int OfferCount => Math.Max(0, Preferences.GetInt(OfferCountKey));

    /// <summary>Points that aren't home yet.</summary>
    public static int PointsInLevel => Math.Max(0, MergeComboTotalPointsInMenu - MergeComboPointsInMenuBar);

    static int Stage => GetSetPlayerDataValues.GetCheckPointRealStage();

    public static bool BelongsToCycle(string key) => key.StartsWith(Prefix, StringComparison.Ordinal) && !playerKeys.Contains(key);

    public static bool GoesOnWithNextCycle(string key) => counterKeys.Contains(key);

    public static void IncreaseOfferCount() => Preferences.SetInt(OfferCountKey, OfferCount + 1);

    public static void ResetForNewOffer()
    {
        ResetProgress();
        MergeComboEventPlayTime = 0;
        MergeComboRewardOffered = MergeComboCompleteClaimed = 0;
        MergeComboHomePageLastUpdateLevel = Stage;
    }

    /// <summary>Keeps the play time, the offer and the multiplier, which the end of the race needs.</summary>
    public static void OnMergeComboTimeOver()
    {
        var streak = MergeComboStreakCount;
        ResetProgress();
        MergeComboStreakCount = streak;
    }

    /// <summary>The progress of another variant is of no use.</summary>
    public static void ResetOnBucketChange()
    {
        MergeComboLoopIndex = FirstLoopIndex;
        MergeComboOffered = 0;
        MergeComboReset();
    }

    /// <summary>Also lets the next offer come at once.</summary>
    public static void MergeComboReset()
    {
        ResetProgress();
        MergeComboRewardOffered = MergeComboCompleteClaimed = 0;
        MergeComboNextOfferTime = CloudEventClock.Now.AddSeconds(-1);
        MergeComboHomePageLastUpdateLevel = Stage;
    }

    public static void Flush()
    {
        if (!Preferences.Flush())
            Log.Warning("The combo rush could not be saved; it goes out with the next flush");
    }

    static void ResetProgress()
    {
        MergeComboPoint = 0;
        MergeComboTotalPoints = MergeComboPointsInMenuBar = MergeComboTotalPointsInMenu = MergeComboPointsInSlider = 0;
        MergeComboLevelLastCollected = MergeComboStreakCount = MergeComboStreakCountBefore = 0;
        MergeComboLevel = MergeComboStage = 1;
    }

    static int GetInt(int fallback = 0, [CallerMemberName] string name = "") => Math.Max(0, Preferences.GetInt(Prefix + name, fallback));

    static void SetInt(int value, [CallerMemberName] string name = "") => Preferences.SetInt(Prefix + name, value);

    static float GetFloat([CallerMemberName] string name = "") => Math.Max(0, Preferences.GetFloat(Prefix + name));

    static void SetFloat(float value, [CallerMemberName] string name = "") => Preferences.SetFloat(Prefix + name, value);

    /// <summary>Null for a time that was never set. A damaged one is set aside.</summary>
    static DateTime? GetTime([CallerMemberName] string name = "")
    {
        var text = Preferences.GetText(Prefix + name, SlashDate.NotSet);
        if (SlashDate.TryRead(text, out var time))
            return time;

        if (text == SlashDate.NotSet)
            return null;

        Log.Warning($"The stored '{Prefix}{name}' is damaged and was moved to '{Prefix}{name}_Damaged'");
        Preferences.SetText($"{Prefix}{name}_Damaged", text);
        SetTime(null, name);
        return null;
    }

    static void SetTime(DateTime? time, [CallerMemberName] string name = "") =>
        Preferences.SetText(Prefix + name, time is { } set ? SlashDate.Write(set) : SlashDate.NotSet);
}
