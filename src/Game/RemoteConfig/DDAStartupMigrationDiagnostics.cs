/*
 * Holds plain values about how configuration arrived; numbers start at -1 and texts at Unavailable
 * or NotObserved, which marks what nobody has filled in.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>How the configuration of this start came in.</summary>
public sealed class DDAStartupMigrationDiagnostics
{
    public int RawCheckPointBucket = -1;
    public string CheckPointBucketValueSource = "Unavailable";
    public int RawDDAVersion = -1;
    public string DDAVersionValueSource = "Unavailable";
    public string FetchStatus = "NotObserved";
    public int UseLocalDefaultsOnFetchFailure = -1;
    public string ActivationStatus = "NotObserved";
}
