using GiftBox.Common;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The play button: shows the next level's number in the look of its difficulty, and asks for the level to start.</summary>
public sealed partial class MainPagePlayButtonUIController : Component, IBackPressed
{
    const float FadeSeconds = 0.15f;

    /// <summary>Shorter waits don't change the look.</summary>
    const float RestDelaySeconds = 0.25f;

    const float GoesOnWithinSeconds = 0.5f;

    /// <summary>
    /// A page came in place of the level. After it, the level starts when the button has been free for this long. Packs that wait for a
    /// free home page open earlier.
    /// </summary>
    const float StartsByItselfSeconds = 0.5f;

    DDAController? ddaController;
    Tween? difficultyTransition;
    bool isStarted;
    float blockedSeconds;
    bool isWaitingForLevelTransitionAnimation;

    /// <summary>The tap came while rewards were flying, and their turn needs some frames to end.</summary>
    float goesOnSeconds;

    float freeSeconds;

    /// <summary>The number on the button.</summary>
    public int CurrentLevel { get; private set; } = 1;

    /// <summary>Null until a look was applied.</summary>
    public DDA_LevelDifficultyType? DisplayedLevelDifficultyType { get; private set; }

    public static bool HasPendingLevelTransitionAnimation =>
        MainPageEventPipelineManager.Instance?.HasAsyncAction(MainPageUIController.PlayButtonActionID) == true;

    /// <summary>Nothing covers the button, and no reward is on its way.</summary>
    bool IsFree => UIShowController.Instance is not { IsShowingUI: true } && !GiveRewardPopup.IsShowing
        && Pointer.Find(Button.Object.MiddleOnScreen())?.GetInParents<Button>() == Button;

    public static DDA_LevelDifficultyType GetCurrentLevelDifficultyType() =>
        DDAController.Instance is { } dda && dda.TryGetCurrentLevelDifficultyType(out var type) ? type : DDA_LevelDifficultyType.Normal;

    public void SetLevelText(int level)
    {
        CurrentLevel = level;
        RefreshLevelText();
    }

    public void RefreshLevelText() => levelText.Text = Texts.Get("MainMenu_LevelFormat", CurrentLevel);

    /// <summary>
    /// While a forced page waits, a tap brings that page, and the level follows by itself. It doesn't wait for rewards on their way.
    /// </summary>
    public void OnClickButton()
    {
        if (MainPageEventPipelineManager.Instance is not { CanSkip: false } pipeline)
        {
            MainPageEventPipelineManager.Instance?.LeaveWayToLevel();
            MainPageEventTypes.PlayButtonClicked.Raise();
            return;
        }

        CustomLogger.Log($"[MAIN_PAGE_PLAY_BLOCKED] Play click ignored. {pipeline.GetCanSkipBlockReason()}", CustomLogger.Color.Red);
        if (GiveRewardPopup.IsFlying)
        {
            GiveRewardPopup.CompleteNow();
            goesOnSeconds = GoesOnWithinSeconds;
            return;
        }

        pipeline.ShowForcedNow();
    }

    /// <summary>Stops the level that would start by itself.</summary>
    public bool BackPressed()
    {
        if (MainPageEventPipelineManager.Instance is not { IsOnWayToLevel: true, CanSkip: true } pipeline)
            return false;

        pipeline.LeaveWayToLevel();
        return true;
    }

    public void Interaction(bool value) => group.Interactable = value;

    public void Activation(bool value) => Object.SetActive(value);

    public void RefreshLevelDifficultyButton(bool animateTransition)
    {
        if (animateTransition)
            HandleLevelDifficultyTypeChanged(GetCurrentLevelDifficultyType());
        else
            SetLevelDifficultyButtonVariant(GetCurrentLevelDifficultyType());
    }

    public void SetLevelDifficultyButtonVariant(DDA_LevelDifficultyType type)
    {
        StopLevelDifficultyTransition();
        ApplyLevelDifficultyButtonVariant(type);
    }

    /// <summary>Fades the button out, switches its look and fades it in again.</summary>
    public void TransitionToLevelDifficultyButtonVariant(DDA_LevelDifficultyType type)
    {
        if (DisplayedLevelDifficultyType is null || DisplayedLevelDifficultyType == type)
        {
            SetLevelDifficultyButtonVariant(type);
            return;
        }

        StopLevelDifficultyTransition();
        difficultyTransition = new TweenRow(this)
            .Append(group.FadeTo(0, FadeSeconds))
            .Call(() => ApplyLevelDifficultyButtonVariant(type))
            .Append(group.FadeTo(1, FadeSeconds));
    }

    /// <summary>Difficulty changes are ignored from now until <see cref="CompleteLevelTransitionAnimation"/>.</summary>
    public void PrepareForLevelTransitionAnimation() => isWaitingForLevelTransitionAnimation = true;

    public void PreparePreviousLevelForTransition(int previousLevel)
    {
        PrepareForLevelTransitionAnimation();
        SetLevelText(previousLevel);
        SetLevelDifficultyButtonVariant(
            DDAController.Instance is { } dda && dda.TryGetLevelDifficultyType(previousLevel, out var type) ? type : DDA_LevelDifficultyType.Normal);
    }

    public void PrepareLevelTransitionVisuals(DDA_LevelDifficultyType targetType) => glow.Object.SetActive(targetType != DDA_LevelDifficultyType.Normal);

    public void HideLevelDifficultyTagsForNormalTransition() => ApplyLevelDifficultyTags(DDA_LevelDifficultyType.Normal);

    public void RestoreLevelTransitionVisuals() => glow.Object.SetActive(true);

    /// <param name="type">The look to show; by default that of the current level.</param>
    public void CompleteLevelTransitionAnimation(DDA_LevelDifficultyType? type = null)
    {
        isWaitingForLevelTransitionAnimation = false;
        if (!Object.IsActive)
            return;

        SubscribeToLevelDifficultyType();
        SetLevelDifficultyButtonVariant(type ?? GetCurrentLevelDifficultyType());
    }

    protected override void WhenActive()
    {
        isWaitingForLevelTransitionAnimation = HasPendingLevelTransitionAnimation;
        SetLevelText(isWaitingForLevelTransitionAnimation ? MainPageUIController.LevelBeforeAnimation : Math.Max(1, GetSetPlayerDataValues.GetCheckPointRealStage()));
        SubscribeToLevelDifficultyType();
        if (isStarted)
            RefreshLevelDifficultyButton(animateTransition: true);

        Button.Breathe();
    }

    protected override void WhenStarted()
    {
        isStarted = true;
        SubscribeToLevelDifficultyType();
        RefreshLevelDifficultyButton(animateTransition: true);
    }

    /// <summary>Looks at rest while a tap does nothing. Under a popup it keeps its colour.</summary>
    protected override void EachFrame()
    {
        var isCovered = UIShowController.Instance is { IsShowingUI: true };
        var isBlocked = MainPageEventPipelineManager.Instance is { CanSkip: false, CanShowForced: false } && !isCovered && !GiveRewardPopup.IsShowing;
        blockedSeconds = isBlocked ? blockedSeconds + Time.Delta : 0;
        if (blockedSeconds > RestDelaySeconds != IsResting)
            ShowResting(!IsResting);

        StartAskedLevel();
        if (goesOnSeconds <= 0)
            return;

        goesOnSeconds = isCovered ? 0 : goesOnSeconds - Time.Delta;
        if (isCovered || isBlocked)
            return;

        goesOnSeconds = 0;
        OnClickButton();
    }

    protected override void WhenInactive()
    {
        StopLevelDifficultyTransition();
        UnsubscribeFromLevelDifficultyType();
        ResetMotion();
        freeSeconds = 0;
    }

    /// <summary>A touch of anything else means that the player doesn't want to go on.</summary>
    void StartAskedLevel()
    {
        var pipeline = MainPageEventPipelineManager.Instance;
        if (Pointer.WasPressed && (freeSeconds > 0 || IsOtherHomeButton(Pointer.Touched)))
            pipeline?.LeaveWayToLevel();

        if (pipeline is not { IsOnWayToLevel: true, CanSkip: true } || !IsFree)
        {
            if (freeSeconds > 0)
                WindDown();

            freeSeconds = 0;
            return;
        }

        if (freeSeconds == 0)
        {
            MainPageUIController.Instance?.CompletePlayButtonTransitionBeforeLevelLoad();
            WindUp(StartsByItselfSeconds);
        }

        freeSeconds += Time.Delta;
        if (freeSeconds > StartsByItselfSeconds)
            OnClickButton();
    }

    bool IsOtherHomeButton(SceneObject? touched) =>
        touched?.GetInParents<Button>() is { } button && button != Button && button.Object.GetInParents<HomePage>() is not null;

    void SubscribeToLevelDifficultyType()
    {
        UnsubscribeFromLevelDifficultyType();
        ddaController = DDAController.Instance;
        ddaController?.OnCurrentLevelDifficultyTypeChanged += HandleLevelDifficultyTypeChanged;
    }

    void UnsubscribeFromLevelDifficultyType()
    {
        ddaController?.OnCurrentLevelDifficultyTypeChanged -= HandleLevelDifficultyTypeChanged;
        ddaController = null;
    }

    void HandleLevelDifficultyTypeChanged(DDA_LevelDifficultyType type)
    {
        if (!isWaitingForLevelTransitionAnimation)
            TransitionToLevelDifficultyButtonVariant(type);
    }

    void StopLevelDifficultyTransition()
    {
        difficultyTransition?.Kill();
        group.Alpha = 1;
    }
}
