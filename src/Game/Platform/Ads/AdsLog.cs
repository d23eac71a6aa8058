namespace Quenmarsh.Vellacor.Endless.Ads;

/// <summary>Developer log lines of the ads code, coloured by outcome.</summary>
static class AdsLog
{
    public static void Success(string message) => CustomLogger.Log(message, CustomLogger.Color.Green);

    public static void Warning(string message) => CustomLogger.Log(message, CustomLogger.Color.Yellow);

    public static void Failure(string message) => CustomLogger.Log(message, CustomLogger.Color.Red);

    /// <summary>Writes "what | durum=status | details".</summary>
    public static void Outcome(bool succeeded, string what, string details)
    {
        if (succeeded)
            Success($"{what} | durum=basarili | {details}");
        else
            Warning($"{what} | durum=degrade | {details}");
    }
}
