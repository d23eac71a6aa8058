/*
 * Stands in for the server by building the same response shape from local data: the headers come
 * from the system region and clock, the body from a file in the assets.
 */
using System.Globalization;

namespace VrelStudios;

/// <summary>Answers from <c>assets/config/publisher.json</c> and the system's region, without any network request.</summary>
sealed class LocalPublisherBackend : IPublisherBackend
{
    public Task<PublisherResponse> FetchGlobalConfig()
    {
        // RegionInfo only knows the country, so the country and region headers carry the same name
        // and code.
        var region = RegionInfo.CurrentRegion;
        var headers = new Dictionary<string, string>
        {
            [PublisherResponse.CountryName] = region.EnglishName,
            [PublisherResponse.CountryCode] = region.TwoLetterISORegionName,
            [PublisherResponse.RegionName] = region.EnglishName,
            [PublisherResponse.RegionCode] = region.TwoLetterISORegionName,
            [PublisherResponse.ServerTime] = $"{TimeUtils.ToUnixTime(Time.UtcNow) * 1000}",
        };
        // The headers are complete before this call; only the file is read inside the delegate.
        return Runtime.Current.Host.Work(() => new PublisherResponse(File.ReadAllText(AssetFiles.Find("config/publisher.json")), headers));
    }

    /// <summary>No server has seen this player pay.</summary>
    public Task<string> QueryWhoAmI(string query) => Task.FromResult("""{"value":false}""");
}
