/*
 * Names each reward and checks claims and old evidence. Identity joins day, event, attempt and
 * stage into a text, which the payment flow stores as a claim's Id and compares with the current
 * save to find a reward again. Validate and ValidateLegacyEvidence return quietly if all is well
 * and otherwise throw InvalidDataException.
 */
using System.Globalization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>Pays the rewards of the lava quest, each exactly once.</summary>
public static partial class LavaQuestClaimPersistence
{
    const int LongestDate = 64;
    const int LongestEvidence = 131_072;

    public static bool IsApplying => GrantInProgress.Claim is LavaQuestClaim;

    /// <summary>Identifies the reward of a run: its day, event, attempt and stage.</summary>
    public static string Identity(LavaQuestSave quest) =>
        Identity(quest.cycleDate, quest.eventEndTime, quest.missionID, quest.MissionAttempt, quest.currentStage);

    /// <summary>Refuses a claim that this feature can't have written.</summary>
    public static void Validate(LavaQuestClaim? claim)
    {
        // A null claim fails the first pattern, so the later terms don't touch it. The Id is built
        // again from the claim's own fields, so a change to one of them shows.
        var sound = claim is { MissionId: >= 0, Attempt: >= 0, StageIndex: >= 1, Amount: >= 0, NextSequentialIndex: >= 0 }
            && IsDate(claim.CycleDate)
            && IsDate(claim.EventEndTime)
            && ClaimRules.NoneNegative(claim.GoldTargets)
            && claim.Id == Identity(claim.CycleDate, claim.EventEndTime, claim.MissionId, claim.Attempt, claim.StageIndex);

        if (!sound)
            throw new InvalidDataException("Invalid Lava Quest claim.");
    }

    /// <summary>Refuses a text that isn't empty and isn't an older save whose stage reward was due.</summary>
    public static void ValidateLegacyEvidence(string? sourceText)
    {
        if (string.IsNullOrEmpty(sourceText))
            return;

        if (sourceText.Length > LongestEvidence)
            throw new InvalidDataException("Legacy Lava reward evidence is too large.");

        // The version may be absent or 0. The save must not carry evidence of its own, so evidence
        // is never nested.
        var isDue = TryParse(sourceText) is { } quest
            && IsNumber(quest[nameof(LavaQuestSave._lavaQuestState)], (int)LavaQuestStates.StageComplete)
            && (quest[nameof(LavaQuestSave.RewardPersistenceVersion)] is not { } version || IsNumber(version, 0))
            && quest[nameof(LavaQuestSave.LegacyRewardSourceJson)] is null or { Type: JTokenType.Null } or JValue { Value: "" };
        if (!isDue)
            throw new InvalidDataException("Invalid legacy Lava reward evidence.");
    }

    static JObject? TryParse(string text)
    {
        try
        {
            return Json.ReadDocument(text);
        }
        catch (JsonException)
        {
            // Broken JSON ends in the same InvalidDataException as a wrong save.
            return null;
        }
    }

    /// <summary>
    /// Json.NET keeps whole numbers as long, so a number written as text or as a fraction doesn't
    /// match.
    /// </summary>
    static bool IsNumber(JToken? token, long number) => token is JValue { Value: long value } && value == number;

    static bool IsDate(string? text) => text is { Length: <= LongestDate } && !text.Any(char.IsControl);

    /// <summary>
    /// Stored claims are found by this text, so its format must stay. Mission 3, attempt 1, stage 2
    /// ends in ":3:1:2" in any culture.
    /// </summary>
    static string Identity(string cycleDate, string eventEndTime, int mission, int attempt, int stage) =>
        string.Create(CultureInfo.InvariantCulture, $"lava:{cycleDate}:{eventEndTime}:{mission}:{attempt}:{stage}");
}
