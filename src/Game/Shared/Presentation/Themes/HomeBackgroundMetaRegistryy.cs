using Quenmarsh.Core;
using Quenmarsh.Core.Base.Extensions;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The home page's backgrounds: loads the list that the remote configuration selects, and picks one for a level.</summary>
public static class BackgroundMetaRegistryy
{
    public const string SimpleAddress = "BackgroundMetaSimple";
    public const string RaccoonAddress = "BackgroundMetaRaccoon";

    /// <summary>After the last range, each background lasts this many levels.</summary>
    const int RepeatStages = 12;

    /// <summary>Loaded once per run.</summary>
    public static BackgroundMetaSO? BackgroundMeta { get; private set; }

    public static string GetAddressByRemoteConfig() => GlobalVariables.RemoteConfigRecord?.HomepageMeta == "Raccoon" ? RaccoonAddress : SimpleAddress;

    /// <summary>Reads the list on a worker thread.</summary>
    public static IEnumerator<Wait> PreloadAsync()
    {
        if (BackgroundMeta is not null)
            yield break;

        // A failed read is reported by Load.
        yield return Assets.LoadAsync<BackgroundMetaSO>(PathOf(GetAddressByRemoteConfig()));
        Load();
    }

    public static void Load()
    {
        var address = GetAddressByRemoteConfig();
        BackgroundMeta ??= Assets.Find<BackgroundMetaSO>(PathOf(address));
        if (BackgroundMeta is null)
            CustomLogger.Log($"The home backgrounds at '{address}' couldn't be loaded", CustomLogger.Color.Red);
    }

    /// <summary>True, after logging it, if there is no usable list.</summary>
    public static bool CheckEmptyList()
    {
        if (BackgroundMeta is { Backgrounds.Count: > 0 })
            return false;

        CustomLogger.Log($"The background meta asset is {(BackgroundMeta is null ? "missing" : "empty")}", CustomLogger.Color.Red);
        return true;
    }

    /// <param name="duration">The player's level.</param>
    public static string? GetBackgroundByDurationRange(int duration)
    {
        if (LoadList() is not { } backgrounds)
            return null;

        var total = backgrounds.Sum(static background => background.Duration);
        var position = Math.Max(duration - 1, 0);
        if (total <= 0)
            return backgrounds[0].Background;

        if (position >= total)
            return backgrounds[(position - total) / RepeatStages % backgrounds.Count].Background;

        var end = 0;
        return backgrounds.First(background => (end += background.Duration) > position).Background;
    }

    public static string? GetBackgroundByIndex(int index) => LoadList()?[index].Background;

    public static string? GetBackgroundRandom() => LoadList()?.GetRandom().Background;

    static string PathOf(string address) => $"home/{address}";

    static List<BackgroundMetaData>? LoadList()
    {
        Load();
        return CheckEmptyList() ? null : BackgroundMeta!.Backgrounds;
    }
}
