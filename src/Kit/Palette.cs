namespace UiKit;

/// <summary>The game's base colours. Lighter and darker variants come from <see cref="Shades"/>.</summary>
public static class Palette
{
    // Buttons and other interactive elements.
    public static readonly SKColor Green = SKColor.Parse("#4CC33B");
    public static readonly SKColor Blue = SKColor.Parse("#2F9CF0");
    public static readonly SKColor Orange = SKColor.Parse("#FF9A1F");
    public static readonly SKColor Red = SKColor.Parse("#F4503F");
    public static readonly SKColor Purple = SKColor.Parse("#9A5BEB");
    public static readonly SKColor Pink = SKColor.Parse("#FF6FA5");
    public static readonly SKColor Teal = SKColor.Parse("#17AE9E");

    // Metal and light.
    public static readonly SKColor Gold = SKColor.Parse("#FFC62B");
    public static readonly SKColor DeepGold = SKColor.Parse("#E08A12");
    public static readonly SKColor Glow = SKColor.Parse("#FFF0A0");
    public static readonly SKColor Silver = SKColor.Parse("#BCCBDA");
    public static readonly SKColor Copper = SKColor.Parse("#EE9A5E");

    // Disabled controls use these instead of a faded colour.
    public static readonly SKColor Disabled = SKColor.Parse("#C9BFC4");
    public static readonly SKColor DisabledLip = SKColor.Parse("#9C8F98");
    public static readonly SKColor DisabledText = SKColor.Parse("#F7F2F4");
    public static readonly SKColor DisabledOutline = SKColor.Parse("#8D808A");

    // Text on cream.
    public static readonly SKColor Ink = SKColor.Parse("#54304A");
    public static readonly SKColor SoftInk = SKColor.Parse("#9A7284");

    // Cream sheets and the tracks cut into them.
    public static readonly SKColor LightCream = SKColor.Parse("#FFFCF4");
    public static readonly SKColor Cream = SKColor.Parse("#FFF7E8");
    public static readonly SKColor DeepCream = SKColor.Parse("#FBEBD0");
    public static readonly SKColor Track = SKColor.Parse("#D9BC98");

    // Maple frames and boards, their lips, and text on them.
    public static readonly SKColor LightMaple = SKColor.Parse("#F9E0B8");
    public static readonly SKColor Maple = SKColor.Parse("#EBC692");
    public static readonly SKColor DeepMaple = SKColor.Parse("#E0B47D");
    public static readonly SKColor MapleLip = SKColor.Parse("#C98F55");
    public static readonly SKColor DeepMapleLip = SKColor.Parse("#9C6537");
    public static readonly SKColor OnMaple = SKColor.Parse("#8A5530");

    // The lining of the slots.
    public static readonly SKColor DeepVelvet = SKColor.Parse("#2B2145");
    public static readonly SKColor Velvet = SKColor.Parse("#453765");
    public static readonly SKColor LightVelvet = SKColor.Parse("#54457A");

    // The backdrop, and the outline of text on it.
    public static readonly SKColor LightBackdrop = SKColor.Parse("#8CCDC6");
    public static readonly SKColor Backdrop = SKColor.Parse("#5FA9AE");
    public static readonly SKColor DeepBackdrop = SKColor.Parse("#3C7F92");
    public static readonly SKColor OnBackdrop = SKColor.Parse("#24506A");
    public static readonly SKColor Sky = SKColor.Parse("#58B3DC");

    // Pills over the backdrop and time chips in sheets.
    public static readonly SKColor Pill = SKColor.Parse("#2C4A63");
    public static readonly SKColor EventPill = SKColor.Parse("#6C4A78");

    // Shadows, and the dimming under popups.
    public static readonly SKColor Shadow = SKColor.Parse("#3A1E3C");
    public static readonly SKColor Dimming = SKColor.Parse("#1B1440");
}
