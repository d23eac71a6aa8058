/*
 * Asks the publisher's backend about this device across games, using the attribution service's
 * device id as the key.
 */
using Newtonsoft.Json.Linq;
using Services;

namespace VrelStudios;

/// <summary>Who-am-i queries that cover all of the publisher's games.</summary>
public static class WhoAmISharedService
{
    public static async Task<bool> IsPayer()
    {
        var id = await IAttribution.Current.GetDeviceId();
        if (string.IsNullOrEmpty(id))
        {
            VrelLog.LogError("ID not declared, WhoAmI service cannot be used!");
            return false;
        }

        // Escaping keeps a character such as & inside its value: an id of a&b is sent as a%26b.
        var query = $"is_payer?id={Uri.EscapeDataString(id)}&app_id={Uri.EscapeDataString(Runtime.Current.Definition.Name)}&platform=android";
        // Only the JSON boolean true counts. A missing value, null or the text "true" gives false.
        return Json.ReadDocument(await IPublisherBackend.Current.QueryWhoAmI(query))["value"] is JValue { Value: true };
    }
}
