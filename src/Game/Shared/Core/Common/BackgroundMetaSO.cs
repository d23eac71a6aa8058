using Quenmarsh.Core.Base.Extensions;

namespace Quenmarsh.Core;

/// <summary>Which backgrounds the home page shows, and for how long each.</summary>
public sealed class BackgroundMetaSO
{
    public List<BackgroundMetaData> Backgrounds = [];

    /// <summary>The background at this position of the repeating cycle.</summary>
    public string? GetBackgroundByDurationRange(int duration)
    {
        if (CheckEmptyList())
            return null;

        var cycle = Backgrounds.Sum(background => background.Duration);
        var moment = cycle == 0 ? duration : duration % cycle;
        var end = 0;
        var shown = Backgrounds.Find(background => moment < (end += background.Duration));
        return (shown ?? Backgrounds[0]).Background;
    }

    public string? GetBackgroundRandom() => CheckEmptyList() ? null : Backgrounds.GetRandom().Background;

    public string? GetBackgroundByIndex(int index) => CheckEmptyList() ? null : Backgrounds[index].Background;

    /// <summary>True if the list is empty, which is logged as an error.</summary>
    public bool CheckEmptyList()
    {
        if (Backgrounds is { Count: > 0 })
            return false;

        Log.Error("Background Meta Asset Empty");
        return true;
    }
}

public sealed class BackgroundMetaData
{
    /// <summary>The name of a home background.</summary>
    public string Background = "";

    /// <summary>Its length in the cycle, in the caller's unit.</summary>
    public int Duration;
}
