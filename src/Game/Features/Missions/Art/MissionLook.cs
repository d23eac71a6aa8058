/*
 * Maps the mission events and mission types to their colours and icons, so that cards, buttons and
 * backgrounds agree. ColorOf and NightOf choose the light and dark shade of an event, and Of gives
 * a mission's picture. Round builds the brush that makes cloth and quiver look curved. Nothing
 * here changes after start, but Of also reads the active Lava Quest theme.
 */
using LavaQuest;
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace MissionCenter.Controllers;

/// <summary>The colours and icons of the two mission events and of their missions.</summary>
public static class MissionLook
{
    /// <summary>
    /// Some drawings use these four directly instead of going through ColorOf, so a new value
    /// reaches them as well.
    /// </summary>
    public static readonly SKColor Meadow = SKColor.Parse("#12A08C");
    public static readonly SKColor MeadowNight = SKColor.Parse("#0E4A54");
    public static readonly SKColor Town = SKColor.Parse("#5B4BD6");
    public static readonly SKColor TownNight = SKColor.Parse("#1C1B52");

    static readonly SKColor ember = SKColor.Parse("#B03A5E");

    /// <summary>
    /// Any variant other than Pursuit gets the meadow's colours, here and in NightOf, so a new
    /// variant would look like the Center until it has its own case.
    /// </summary>
    public static SKColor ColorOf(MissionVariant variant) => variant == MissionVariant.Pursuit ? Town : Meadow;

    public static SKColor NightOf(MissionVariant variant) => variant == MissionVariant.Pursuit ? TownNight : MeadowNight;

    /// <summary>
    /// The picture for a Lava Quest win depends on the theme at the time of the call, so a stored
    /// result can go stale when the theme changes. Types without a case of their own get the blue
    /// trophy.
    /// </summary>
    public static (Icon Icon, SKColor Color) Of(MissionType type) => type switch
    {
        MissionType.LevelCompleteFirstTry => (Icon.Medal, Palette.Teal),
        MissionType.RaceWin => (Icon.RaceCar, Palette.Red),
        MissionType.LavaQuestWin => LavaQuestThemeProvider.ActiveTheme switch
        {
            LavaQuestThemeTypes.SKY => (Icon.Rainbow, Palette.Sky),
            LavaQuestThemeTypes.FOREST => (Icon.Seedling, Palette.Green),
            _ => (Icon.Volcano, Palette.Orange.Dark(0.12f)),
        },
        MissionType.HatRushCollect => (Icon.TopHat, Palette.Purple),
        MissionType.WinStreakStep => (Icon.Flame, ember),
        MissionType.GoldEarn => (Icon.CoinSack, Palette.Teal),
        MissionType.SeasonPassCollect => (Icon.Key, Palette.Purple),
        MissionType.ComboRushCollect => (Icon.Blast, Palette.Pink),
        MissionType.CalendarWin => (Icon.Calendar, Palette.Blue),
        MissionType.CollectionCardCollect => (Icon.PlayingCard, Palette.Green),
        MissionType.LevelCompleteInARow => (Icon.Lightning, Palette.Orange),
        MissionType.AncientAdventureStep => (Icon.Map, Palette.Green),
        MissionType.IslandRaceStageComplete => (Icon.Island, Palette.Sky),
        MissionType.SpaceRaceStageComplete => (Icon.Rocket, Palette.Purple),
        _ => (Icon.Trophy, Palette.Blue),
    };

    /// <summary>A round body, lit from the left.</summary>
    public static Brush Round(SKColor color) => Brush.Across(
        (color.Dark(0.22f), 0), (color.Light(0.12f), 0.2f), (color.Light(0.38f), 0.38f), (color, 0.68f), (color.Dark(0.38f), 1));
}
