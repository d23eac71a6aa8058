namespace Quenmarsh.Core.Base.Helpers;

/// <summary>Loads tables that may be missing, and says so in the log.</summary>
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
