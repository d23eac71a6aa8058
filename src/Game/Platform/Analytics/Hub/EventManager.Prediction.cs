namespace Quenmarsh.Vellacor.Endless;

/// <summary>The report of a changed spend prediction.</summary>
partial class EventManager
{
    const string PredictionChangedKey = "PredictionTypeChanged";
    const string PredictionStartSpentKey = "PredictionStartSpent";

    void CheckPredictionEvent()
    {
        if (Preferences.GetInt(PredictionChangedKey) != 1 || GlobalVariables.GameData is not { } save)
            return;

        var startSpent = Preferences.GetFloat(PredictionStartSpentKey);
        var totalSpent = save.IAPPlayerDataList.Aggregate(0f, static (sum, purchase) => sum + purchase.price);
        Preferences.SetInt(PredictionChangedKey, 0);
        Preferences.SetFloat(PredictionStartSpentKey, totalSpent);

        var payload = new EventData
        {
            ["PredictionNew"] = Preferences.GetText("PredictionType"),
            ["PredictionOld"] = Preferences.GetText("PredictionTypeOld"),
            ["PredictionTotalIapSpent"] = totalSpent,
            ["PredictionStartIapSpent"] = startSpent,
            ["PredictionChangeIapSpentDifference"] = totalSpent - startSpent,
            ["PredictionChangeCount"] = Preferences.GetInt("PredictionChangeCount"),
        };
        EventFunctions.AddPredictionFlags(payload);
        SendCustomEvent("Prediction_ES", EventFunctions.Instance?.AddFixedEvents(payload) ?? payload);
    }
}
