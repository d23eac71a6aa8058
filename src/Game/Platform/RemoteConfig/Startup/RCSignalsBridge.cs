namespace Quenmarsh.Vellacor.Endless;

/// <summary>Hands the custom signals to the configuration service as one JSON object of texts. Errors reach the caller.</summary>
public static class RCSignalsBridge
{
    public static Task<bool> SetCustomSignalsAsync(IReadOnlyDictionary<string, string> signals)
    {
        SetCustomSignals(signals);
        return Task.FromResult(true);
    }

    public static void SetCustomSignals(IReadOnlyDictionary<string, string> signals) =>
        IRemoteConfigService.Current.SetCustomSignals(Json.Write(signals.ToDictionary()));
}
