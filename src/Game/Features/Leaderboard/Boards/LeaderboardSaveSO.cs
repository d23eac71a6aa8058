/*
 * Wraps the saved leaderboard record in properties that notice changes, and writes it out only
 * when something differs. Setters go through Set, which raises HasChanges; SaveChanges then calls
 * SaveManual, which lowers it after a successful write. Setting a property alone writes nothing to
 * the file. Accept completes and checks a record, and its answer says whether the record is
 * usable.
 */
using Quenmarsh.Core.SaveSystem;

namespace Quenmarsh.Leaderboard;

/// <summary>The leaderboards' save file.</summary>
public sealed class LeaderboardSaveSO : SavedObjectBaseSO<LeaderboardSaveData>
{
    /// <summary>
    /// Keeps a run of failed writes to one warning; the next successful save clears it.
    /// </summary>
    bool hasLoggedFailure;

    public int WeeklyStartValue { get => SavedData.weeklyStartValue; set => Set(ref SavedData.weeklyStartValue, value); }

    public string LastWeeklyId { get => SavedData.lastWeeklyId; set => Set(ref SavedData.lastWeeklyId, value); }

    public string PreviousWeeklyId { get => SavedData.previousWeeklyId; set => Set(ref SavedData.previousWeeklyId, value); }

    public long CurrentWeeklyPoints { get => SavedData.currentWeeklyPoints; set => Set(ref SavedData.currentWeeklyPoints, value); }

    public bool LastWeeklyRewardClaimed { get => SavedData.lastWeeklyRewardClaimed; set => Set(ref SavedData.lastWeeklyRewardClaimed, value); }

    public int CheckedLevel { get => SavedData.checkedLevel; set => Set(ref SavedData.checkedLevel, value); }

    public string NextWeeklyId { get => SavedData.nextWeeklyId; set => Set(ref SavedData.nextWeeklyId, value); }

    public int NextWeeklyStartValue { get => SavedData.nextWeeklyStartValue; set => Set(ref SavedData.nextWeeklyStartValue, value); }

    /// <summary>
    /// Lists are compared by reference: adding a row to this one goes unnoticed, and so does
    /// assigning the same list again, unless HasChanges is set by hand.
    /// </summary>
    public List<LeaderboardEntrySaveData> CachedWeeklyBoard { get => SavedData.cachedWeeklyBoard; set => Set(ref SavedData.cachedWeeklyBoard, value); }

    public long TotalLifetimeScore { get => SavedData.totalLifetimeScore; set => Set(ref SavedData.totalLifetimeScore, value); }

    public string LastCountryCode { get => SavedData.lastCountryCode; set => Set(ref SavedData.lastCountryCode, value); }

    public WeeklyCompetitionSaveData WeeklyCompetition { get => SavedData.weeklyCompetition; set => Set(ref SavedData.weeklyCompetition, value); }

    public PersistentBoardData GlobalBoard { get => SavedData.globalBoard; set => Set(ref SavedData.globalBoard, value); }

    public PersistentBoardData CountryBoard { get => SavedData.countryBoard; set => Set(ref SavedData.countryBoard, value); }

    /// <summary>True while the file is behind the record. The properties set it; whoever changes a rival in place must set it too.</summary>
    public bool HasChanges { get; set; }

    public override void SaveManual()
    {
        // The base call comes first: if it throws, both flags keep their values and the changes
        // still count as unsaved.
        base.SaveManual();
        (HasChanges, hasLoggedFailure) = (false, false);
    }

    /// <summary>Writes the file if it is behind. After a failure the changes stay marked, so the next call tries again.</summary>
    public void SaveChanges()
    {
        try
        {
            if (HasChanges)
                SaveManual();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            if (!hasLoggedFailure)
                Log.Warning($"[Leaderboard] The save could not be written: {error.Message}");

            hasLoggedFailure = true;
        }
    }

    /// <summary>A restored save may lack texts and boards; those are completed. Anything else out of place rejects the file.</summary>
    protected override bool Accept(LeaderboardSaveData data)
    {
        // Missing parts are filled before the checks below, which read into them and would
        // otherwise fail on null.
        data.lastWeeklyId ??= "";
        data.previousWeeklyId ??= "";
        data.nextWeeklyId ??= "";
        data.lastCountryCode ??= "";
        data.cachedWeeklyBoard ??= [];
        data.weeklyCompetition ??= new();
        data.globalBoard ??= new();
        data.countryBoard ??= new();

        // The range on playerMultiplier also turns away NaN and infinity. Null rows, null rivals
        // and a null rival list fail too, since the patterns need an object.
        var isValid = data is { weeklyStartValue: >= 0, currentWeeklyPoints: >= 0, totalLifetimeScore: >= 0, checkedLevel: >= 0, nextWeeklyStartValue: >= 0 }
            && data.weeklyCompetition is { playerMultiplier: >= 0 and <= float.MaxValue, consecutiveFailures: >= 0 }
            && IsWeekId(data.lastWeeklyId) && IsWeekId(data.previousWeeklyId)
            && AreValid(data.weeklyCompetition.bots) && AreValid(data.globalBoard.bots)
            && data.cachedWeeklyBoard.TrueForAll(static row => row is { playerId: not null, score: >= 0 });
        if (!isValid)
            Log.Warning($"[Leaderboard] {Name} holds invalid values; the boards start fresh.");

        return isValid;
    }

    /// <summary>
    /// Empty stands for no week and is allowed; other texts must parse as a week id.
    /// </summary>
    static bool IsWeekId(string id) => id == "" || ContestWeek.TryReadFirstDay(id, out _);

    /// <summary>
    /// A rival must not carry the id kept for the player, as LeaderboardEntry.IsLocalPlayer goes by
    /// the id alone.
    /// </summary>
    static bool AreValid(List<BotData>? bots) =>
        bots?.TrueForAll(static bot => bot is { id: not (null or LeaderboardEntry.LocalPlayerId), country: not null, score: >= 0 }) == true;

    void Set<T>(ref T field, T value)
    {
        // Or-ed in, so an equal value assigned later can't clear an earlier mark that is still
        // unsaved.
        HasChanges |= !EqualityComparer<T>.Default.Equals(field, value);
        field = value;
    }
}
