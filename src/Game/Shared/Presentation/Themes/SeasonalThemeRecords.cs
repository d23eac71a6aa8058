namespace Quenmarsh.Vellacor.Endless;

public enum SeasonalThemeTypes { BASIC, HALLOWEEN, CHRISTMAS, FALLFEAST }

public enum DailyThemeTypes { None, EarlyBirdBlackFriday, BlackFriday, CyberMonday }

/// <summary>The themed images and texts.</summary>
public sealed class SeasonalThemeConfig
{
    public List<SeasonalThemeImage> SeasonalThemeImages = [];
    public List<SeasonalThemeTextMaterial> SeasonalThemeTextMaterials = [];
}

/// <summary>One value per theme. An empty slot falls back to the basic theme.</summary>
public abstract class SeasonalThemeEntry
{
    /// <summary>Where the element is used, for whoever edits the table.</summary>
    public string PathInGame = "";

    public string? BasicTheme;
    public string? HalloweenTheme;
    public string? ChristmasTheme;
    public string? FallFeastTheme;
    public string? EarlyBirdBlackFriday;
    public string? BlackFriday;
    public string? CyberMonday;

    public string? SlotOf(SeasonalThemeTypes theme) => theme switch
    {
        SeasonalThemeTypes.HALLOWEEN => HalloweenTheme,
        SeasonalThemeTypes.CHRISTMAS => ChristmasTheme,
        SeasonalThemeTypes.FALLFEAST => FallFeastTheme,
        _ => BasicTheme,
    };

    public string? SlotOf(DailyThemeTypes theme) => theme switch
    {
        DailyThemeTypes.EarlyBirdBlackFriday => EarlyBirdBlackFriday,
        DailyThemeTypes.BlackFriday => BlackFriday,
        DailyThemeTypes.CyberMonday => CyberMonday,
        _ => null,
    };
}

/// <summary>The slots hold names of icon files.</summary>
public sealed class SeasonalThemeImage : SeasonalThemeEntry
{
    public int ImageID;
}

/// <summary>The slots hold the text's face colour.</summary>
public sealed class SeasonalThemeTextMaterial : SeasonalThemeEntry
{
    public int TextComponentID;
}

/// <summary>Which daily themes may run; served as "DailyTheme".</summary>
public sealed class DailyThemes
{
    public bool EarlyBirdBlackFriday;
    public bool BlackFriday;
    public bool CyberMonday;
}

/// <summary>One theme name per month, January first; served as "SeasonalTheme".</summary>
public sealed class SeasonalThemeWrapper
{
    public List<string> seasonalThemeTypes = [];
}
