/*
 * Answers both queries with tasks that are already completed, so awaiting them takes no time and
 * never yields null.
 */
namespace Services;

/// <summary>Attributes every install as organic, and writes tracked events to the <see cref="AnalyticsLog"/>.</summary>
sealed class LocalAttribution : IAttribution
{
    const string Organic = "Organic";

    public Task<string?> GetDeviceId() => Task.FromResult<string?>("local-" + Runtime.Current.Host.Device.InstallationId);

    public Task<AttributionData?> GetAttribution() =>
        Task.FromResult<AttributionData?>(new() { Network = Organic, TrackerName = Organic, TrackerToken = "organic" });

    /// <summary>
    /// The token becomes the event's name. Both dictionaries are copied during the call, so the
    /// caller may change them afterwards.
    /// </summary>
    public void Track(AttributionEvent attributionEvent) => AnalyticsLog.Current.Write(
        IAttribution.ServiceName,
        attributionEvent.Token,
        new { callback = attributionEvent.CallbackParameters, partner = attributionEvent.PartnerParameters });
}
