namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows the home background that belongs to the player's level, with the season's decorations.</summary>
public sealed class HomepageBackgroundMetaController : Component
{
    const int DecorationImageID = 0;
    const float DecorationSize = 128;
    const float DecorationY = 1140;
    const float DecorationOffsetX = 252;

    Castle? background;
    int backgroundIndex;

    /// <summary>The name of the background shown; null without one.</summary>
    public string? BackgroundName { get; private set; }

    public void CheckBackgroundMeta() => CreateBackgroundMeta(BackgroundMetaRegistryy.GetBackgroundByDurationRange(GetSetPlayerDataValues.GetCheckPointRealStage()));

    /// <summary>Developer aid: steps through the backgrounds.</summary>
    public void ChangeBackgroundByButton(int step)
    {
        backgroundIndex += step;
        var count = Math.Max(1, BackgroundMetaRegistryy.BackgroundMeta?.Backgrounds.Count ?? 0);
        CreateBackgroundMeta(BackgroundMetaRegistryy.GetBackgroundByIndex((backgroundIndex % count + count) % count));
    }

    public void ClearBackgroundMeta()
    {
        background?.Object.DestroyNow();
        (background, BackgroundName) = (null, null);
    }

    protected override void WhenActive() => CheckBackgroundMeta();

    /// <summary>Without a background the daylight scene is shown, because the board would show through otherwise.</summary>
    void CreateBackgroundMeta(string? name)
    {
        ClearBackgroundMeta();
        BackgroundName = name;
        var colors = name is null ? null : Assets.Find<HomeBackground>($"home/backgrounds/{name}")?.ToColors();
        background = Kit.Castle(this, GlobalVariables.CurrentLevelData?.TargetList[^1].targetNumberValue ?? 1, colors);
        background.Object.Add<TouchArea>();
        AddGoalRibbon(background);
        AddDecoration(background, -DecorationOffsetX);
        AddDecoration(background, DecorationOffsetX);
    }

    /// <summary>Names the coin on the keep, whose number could be mistaken for the level.</summary>
    static void AddGoalRibbon(Castle castle) =>
        Kit.Ribbon(castle.Object, Texts.Get("MainMenu_TableGoal"), Palette.Purple, width: 280, height: 66)
            .CentredAt(CastleArt.GoalCentre.X, CastleArt.GoalCentre.Y + CastleArt.GoalDiameter / 2 + 6);

    static void AddDecoration(Castle castle, float offsetX) =>
        Kit.Picture(castle, new IconArt(Icon.Seedling, DecorationSize)).CentredAt(Screen.Width / 2 + offsetX, DecorationY)
            .Object.Add<SeasonalThemeChecker>(static checker => checker.ImageID = DecorationImageID);
}
