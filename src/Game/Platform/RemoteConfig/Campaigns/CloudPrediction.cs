/*
 * Reads the prediction flags from the record, picks the matching entry that comes first by
 * priority and stores a changed choice in the preferences. GetActivePredictions supplies the list
 * that GetPredictionSettings expects.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Chooses the settings for the player's active spend predictions and remembers the choice for analytics.</summary>
public static class CloudPrediction
{
    public const string TypeKey = "PredictionType";
    public const string OldTypeKey = "PredictionTypeOld";
    public const string ChangedKey = "PredictionTypeChanged";
    public const string ChangeCountKey = "PredictionChangeCount";

    /// <summary>
    /// Fields are found by the enum's names, so a new enum value needs a public field of the same
    /// name, or this throws.
    /// </summary>
    public static List<PredictionTypes> GetActivePredictions(RemoteConfigData record) =>
        [.. Enum.GetValues<PredictionTypes>().Where(type => typeof(RemoteConfigData).GetField(type.ToString())!.GetValue(record) is true)];

    /// <summary>The entry with the lowest priority number that matches an active prediction; null when none does.</summary>
    public static CloudPredictionSubSettings? GetPredictionSettings(CloudPredictionSettings settings, List<PredictionTypes> activePredictions)
    {
        if (activePredictions.Count == 0)
            return null;

        // Reorders the caller's settings object too. The sort is stable, so entries of equal
        // priority keep their order.
        settings.cloudPredictionSubSettings = [.. settings.cloudPredictionSubSettings.OrderBy(static entry => entry.Priority)];
        var chosen = settings.cloudPredictionSubSettings.Find(entry => activePredictions.Exists(type => type.ToString() == entry.PredictionType));
        var previous = Preferences.GetText(TypeKey, "None");
        // An unchanged choice isn't counted again, and without a match the last stored choice
        // stays.
        if (chosen is not null && chosen.PredictionType != previous)
        {
            Preferences.SetText(TypeKey, chosen.PredictionType);
            Preferences.SetText(OldTypeKey, previous);
            Preferences.SetFlag(ChangedKey, true);
            Preferences.SetInt(ChangeCountKey, Preferences.GetInt(ChangeCountKey) + 1);
        }

        return chosen;
    }
}
