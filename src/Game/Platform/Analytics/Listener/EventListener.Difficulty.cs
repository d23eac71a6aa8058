/*
 * Builds one DDA_ES event from an evaluation of the difficulty engine. OnDDAEvaluation first
 * settles the event type, because the type decides which optional blocks follow: chapter
 * performance, the session count and the score. AddChapterPerformance and AddScore write into the
 * same dictionary, which is then sent with the fixed events and logged.
 */
using Quenmarsh.Vellacor.Endless.Segmentation;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The decisions of the difficulty engine.</summary>
partial class EventListener
{
    static void OnDDAEvaluation(DDAEvaluationEventParameters evaluation)
    {
        // A type given by the evaluation wins. Otherwise it comes from comparing the two
        // difficulties, so types such as "LuckyDrop" or "WelcomeBack" can only come from the
        // evaluation itself.
        var type = string.IsNullOrEmpty(evaluation.Type)
            ? ResolveDDAEvaluationEventType(evaluation.PreviousDifficulty, evaluation.NewDifficulty)
            : evaluation.Type;
        var previousGroup = EventFunctions.FormatDDAGroup(evaluation.PreviousDifficulty);
        var newGroup = EventFunctions.FormatDDAGroup(evaluation.NewDifficulty);
        // For these three types the chapter keys are absent, not zero, so a missing value can be
        // told from a real count of 0.
        var hasChapter = type is not ("LuckyDrop" or "DiffDrop" or "ExtraDeal");
        var data = new EventData
        {
            ["Type"] = type,
            ["Subtype"] = evaluation.Subtype,
            ["DDAPreviousGroup"] = previousGroup,
            ["DDANewGroup"] = newGroup,
            ["LDifficultyType"] = evaluation.LevelDifficultyType.ToString(),
            ["DDAChapterID"] = evaluation.DDAChapterId,
            ["TimeInApp"] = CampaignPlaytimeResolver.ResolvePlayMinutesA(),
        };
        if (hasChapter)
            AddChapterPerformance(data, evaluation);

        // Repeats the value of DDANewGroup under a second key; both must change together.
        data["DDAGroup"] = newGroup;
        data["StableCount"] = evaluation.StableCount;
        data["DifficultyIncreaseCount"] = evaluation.DifficultyIncreaseCount;
        data["DifficultyDecreaseCount"] = evaluation.DifficultyDecreaseCount;
        // Needs both a type with chapter data and an evaluation that knows its session count.
        if (hasChapter && evaluation.HasSessionsInLC)
            data["SessionsIn_LC"] = evaluation.SessionsInLC;
        if (type is "Stable" or "DifficultyIncrease" or "DifficultyDecrease" or "WelcomeBack")
            AddScore(data, evaluation.ScoreContext);

        Hub.SendWithFixedEvents("DDA_ES", data, evaluation.RealCheckPointOverride);
        CustomLogger.Log(
            $"EventListener: DDA_ES event gonderildi. Type={type}, Previous={previousGroup}, New={newGroup}, Chapter={evaluation.DDAChapterId}",
            CustomLogger.Color.Blue, CustomLogger.LogTyle.DDA_Tech);
    }

    /// <summary>
    /// Only the direction counts, not the distance: 2 to 5 is one "DifficultyIncrease", 5 to 2 a
    /// "DifficultyDecrease", and 3 to 3 is "Stable".
    /// </summary>
    static string ResolveDDAEvaluationEventType(int previous, int current) =>
        previous < current ? "DifficultyIncrease" : previous > current ? "DifficultyDecrease" : "Stable";

    static void AddChapterPerformance(EventData data, DDAEvaluationEventParameters evaluation)
    {
        data["TotalFail_LC"] = evaluation.TotalFailLC;
        data["RentUsage_LC"] = evaluation.RentUsageLC;
        data["ShuffleUsage_LC"] = evaluation.ShuffleUsageLC;
        data["HammerUsage_LC"] = evaluation.HammerUsageLC;
        data["FreeMoveUsage_LC"] = evaluation.FreeMoveUsageLC;
        data["PlayOnUsage_LC"] = evaluation.PlayOnUsageLC;
        // MathF.Round takes a half to the nearest even number, so 2.5 is sent as 2 and 3.5 as 4.
        // The score values below are rounded in the same way.
        data["TotalIAP_LC"] = (int)MathF.Round(evaluation.TotalIAPLC);
    }

    static void AddScore(EventData data, DDAEvaluationScoreContext score)
    {
        // Without a score the band isn't sent either. With one, each end of the band is sent only
        // if it exists, so a band open at one side has a single key.
        if (!score.HasScore)
            return;

        data["DDAScore"] = (int)MathF.Round(score.Score);
        if (score.HasMin)
            data["ScoreBandMin"] = (int)MathF.Round(score.Min);
        if (score.HasMax)
            data["ScoreBandMax"] = (int)MathF.Round(score.Max);
    }
}
