using GiftBox.Common;
using Quenmarsh.Tooltip;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows the home background that belongs to the player's level, with the season's decorations.</summary>
public sealed class HomepageBackgroundMetaController : Component, IBackPressed
{
    const int DecorationImageID = 0;
    const float DecorationSize = 128;
    const float DecorationY = 1140;
    const float DecorationOffsetX = 252;
    const float ExplanationDelaySeconds = 3;
    const float ExplanationSeconds = 7;
    const float RetrySeconds = 1;
    const float ReadingSeconds = 4;

    /// <summary>The player comes home after each level from the first visit on. A table brings a new goal.</summary>
    const int ExplainedVisits = 3;

    /// <summary>The goal whose explanation was open long enough to be read.</summary>
    const string ExplainedGoalKey = "ExplainedTableGoal";

    Castle? background;
    int backgroundIndex;

    static int Goal => GlobalVariables.CurrentLevelData?.TargetList[^1].targetNumberValue ?? 1;

    public void CheckBackgroundMeta() => CreateBackgroundMeta(BackgroundMetaRegistryy.GetBackgroundByDurationRange(GetSetPlayerDataValues.GetCheckPointRealStage()));

    /// <summary>Developer aid: steps through the backgrounds.</summary>
    public void ChangeBackgroundByButton(int step)
    {
        backgroundIndex += step;
        var count = Math.Max(1, BackgroundMetaRegistryy.BackgroundMeta?.Backgrounds.Count ?? 0);
        CreateBackgroundMeta(BackgroundMetaRegistryy.GetBackgroundByIndex((backgroundIndex % count + count) % count));
    }

    /// <summary>There is nothing to go back to from the home page.</summary>
    public bool BackPressed() => true;

    public void ClearBackgroundMeta()
    {
        background?.Object.DestroyNow();
        background = null;
    }

    protected override void WhenActive() => CheckBackgroundMeta();

    /// <summary>Without a background the daylight scene is shown, because the board would show through otherwise.</summary>
    void CreateBackgroundMeta(string? name)
    {
        ClearBackgroundMeta();
        var colors = name is null ? null : Assets.Find<HomeBackground>($"home/backgrounds/{name}")?.ToColors();
        background = Kit.Castle(this, Goal, colors);
        background.Object.Add<TouchArea>();
        AddGoalRibbon(background);
        AddDecoration(background, -DecorationOffsetX);
        AddDecoration(background, DecorationOffsetX);
    }

    /// <summary>
    /// Names the coin on the keep, whose number could be mistaken for the level. A tap explains it; while it is new, it explains itself.
    /// </summary>
    static void AddGoalRibbon(Castle castle)
    {
        var (x, y) = (CastleArt.GoalCentre.X, CastleArt.GoalCentre.Y);
        Kit.Ribbon(castle.Object, Texts.Get("MainMenu_TableGoal"), Palette.Purple, width: 280, height: 66).CentredAt(x, y + CastleArt.GoalDiameter / 2 + 6);

        var area = castle.Object.AddChild("Goal");
        area.Transform.Size = new Vector2(CastleArt.GoalDiameter, CastleArt.GoalDiameter + 80);
        area.CentredAt(x, y + 20);
        area.Add<TouchArea>();
        var explanation = area.Add<TextTooltip>(static tooltip => tooltip.AutoCloseTime = ExplanationSeconds);
        area.Add<Button>().Clicked = () => Explain(explanation);
        Tweens.Later(area, ExplanationDelaySeconds, () => ExplainUnasked(explanation));
    }

    /// <summary>Waits while something else is to be read.</summary>
    static void ExplainUnasked(TextTooltip explanation)
    {
        var (stage, firstVisit) = (GetSetPlayerDataValues.GetCheckPointRealStage(), GlobalVariables.RemoteConfigRecord?.ForceToMainMenuAfterCheckPoint ?? 0);
        var isNew = stage < Math.Max(firstVisit, GetSetPlayerDataValues.GetTableStartRealCheckPointStage()) + ExplainedVisits;
        if (!isNew || Preferences.GetInt(ExplainedGoalKey) == Goal || explanation.IsOpen)
            return;

        if (HomeTurn.IsOnMainPage && UIShowController.Instance is { IsShowingUI: false } && !GiveRewardPopup.IsShowing
            && MainPageEventPipelineManager.Instance is { AnyActionInAsyncQueue: false } && IsInView(explanation))
        {
            Explain(explanation);
            Tweens.Later(explanation, ReadingSeconds, () =>
            {
                if (explanation.IsOpen)
                    Preferences.SetInt(ExplainedGoalKey, Goal);
            });
        }
        else
        {
            Tweens.Later(explanation, RetrySeconds, () => ExplainUnasked(explanation));
        }
    }

    /// <summary>Another explanation, such as that of a new event, may cover the goal.</summary>
    static bool IsInView(TextTooltip explanation) => Pointer.Find(explanation.Object.MiddleOnScreen()) == explanation.Object;

    static void Explain(TextTooltip explanation)
    {
        explanation.Text = Texts.Get("MainMenu_TableGoalFormat", Goal, (int)NextTableTransition.CalculateNextTableRewardAmount());
        explanation.ToggleTooltip();
    }

    static void AddDecoration(Castle castle, float offsetX) =>
        Kit.Picture(castle, new IconArt(Icon.Seedling, DecorationSize)).CentredAt(Screen.Width / 2 + offsetX, DecorationY)
            .Object.Add<SeasonalThemeChecker>(static checker => checker.ImageID = DecorationImageID);
}
