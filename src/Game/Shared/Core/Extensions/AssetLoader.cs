/*
 * Looks up an asset by name and returns null both for an empty name and for an unknown one,
 * logging a different error for each, so callers only need a null check.
 */
namespace Quenmarsh.Core.Base.Helpers;

/// <summary>Loads optional assets and logs the missing ones.</summary>
public static class AssetLoader
{
    public static T? Load<T>(string? resourceName) where T : class
    {
        if (string.IsNullOrEmpty(resourceName))
        {
            Log.Error("Load failed: resourceName is null or empty.");
            return null;
        }

        var asset = Assets.Find<T>(resourceName);
        if (asset is null)
            Log.Error($"Load failed: '{resourceName}' could not be found in a Resources folder.");

        return asset;
    }
}
