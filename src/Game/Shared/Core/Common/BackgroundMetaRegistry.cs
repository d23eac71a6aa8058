/*
 * Loads one background list on the first lookup and passes lookups on to it, answering null when
 * the list is missing or empty.
 */
using Quenmarsh.Core.Base.Helpers;

namespace Quenmarsh.Core;

/// <summary>The core library's background list, which nothing uses. The home page has <see cref="Vellacor.Endless.BackgroundMetaRegistryy"/>.</summary>
public static class BackgroundMetaRegistry
{
    const string DefaultResourceName = "BackgroundMeta";

    public static BackgroundMetaSO? BackgroundMeta { get; private set; }

    /// <summary>
    /// A list already held is kept, whatever the name; a failed load leaves null, so the next
    /// lookup tries again.
    /// </summary>
    public static void Load(string resourceName) => BackgroundMeta ??= AssetLoader.Load<BackgroundMetaSO>(resourceName);

    /// <summary>
    /// Before a load, a new empty list is checked, which gives true and logs the error.
    /// </summary>
    public static bool CheckEmptyList() => (BackgroundMeta ?? new BackgroundMetaSO()).CheckEmptyList();

    public static string? GetBackgroundByDurationRange(int duration) => LoadDefault()?.GetBackgroundByDurationRange(duration);

    public static string? GetBackgroundRandom() => LoadDefault()?.GetBackgroundRandom();

    public static string? GetBackgroundByIndex(int index) => LoadDefault()?.GetBackgroundByIndex(index);

    static BackgroundMetaSO? LoadDefault()
    {
        Load(DefaultResourceName);
        return CheckEmptyList() ? null : BackgroundMeta;
    }
}
