/*
 * Records for one start the raw checkpoint bucket and DDA version with their sources, besides
 * fetch and activation states; -1, "Unavailable" and "NotObserved" stand until something is
 * written.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>How this start's configuration was obtained, for migration reports.</summary>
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
