namespace Quenmarsh.Vellacor.Endless;

/// <summary>The level progress bar. Fill requests are queued: real progress first, then the largest cosmetic step.</summary>
public sealed partial class CheckPointBarUIController : Component
{
    const float Epsilon = 1e-6f;

    readonly List<FillBarRequest> fillBarRequestList = [];

    /// <summary>The request being animated; null when idle.</summary>
    FillBarRequest? shownRequest;
    Tween? fillImageTween;
    Tween? punchTween;
    bool allowWrapOnOverflow = true;

    /// <summary>False when the bar or its parent group is hidden.</summary>
    bool IsVisible => Object.IsActive && Object.GetInParents<Group>() is null or { Alpha: > 0.01f };

    static bool IsNewest => LevelUpPointsController.Instance is { ActiveBarType: BarType.Newest };

    /// <param name="fillAmount">From 0 to 1; larger values wrap if wrapping is allowed.</param>
    /// <param name="isRealUpdate">False for a cosmetic step.</param>
    /// <param name="raiseDDAEvent">Also notify the difficulty engine.</param>
    public void SetFillBarValue(float fillAmount, bool isRealUpdate, bool raiseDDAEvent)
    {
        fillBarRequestList.Add(new FillBarRequest(fillAmount, isRealUpdate));
        if (isRealUpdate)
        {
            SetProgressInCP(fillAmount);
            if (raiseDDAEvent)
                NotifyDifficultyEngine(fillAmount);
        }

        ShowNext();
    }

    /// <summary>Sets the fill without animation and clears the queue.</summary>
    public void SetFillBarValueImmediate(float fillAmount, bool isRealUpdate)
    {
        ResetFillBarImmediate();
        fillAmount = Math.Clamp(fillAmount, 0, 1);
        Show(fillAmount);
        if (!isRealUpdate)
            return;

        SetProgressInCP(fillAmount);
        NotifyDifficultyEngine(fillAmount);
    }

    /// <summary>If allowed, a full bar wraps to 0 instead of staying full.</summary>
    public void SetAllowWrapOnOverflow(bool allow) => allowWrapOnOverflow = allow;

    /// <summary>Empties the bar but keeps queued requests.</summary>
    public void ResetFillBar()
    {
        StopTweens();
        shownRequest = null;
        Show(0);
    }

    public void ResetFillBarImmediate()
    {
        fillBarRequestList.Clear();
        ResetFillBar();
    }

    public float GetFillBarAmount() => bar.Share;

    public Vector3 GetBadgePosition() => (badgeText ?? (IPlaced)this).Object.Transform.Position;

    public void Activation(bool value) => Object.SetActive(value);

    public void UpdateBadgeText() => SetBadgeText(GetSetPlayerDataValues.GetCheckPointRealStage());

    public void SetBadgeText(int value) => badgeText?.Text = Texts.Get("Gameplay_LevelFormat", value);

    public void SetPercentTextValue(float value) => bar.Text = $"{MathF.Round(value)}%";

    /// <summary>Saves the progress as a quarter from 1 to 4.</summary>
    public void SetProgressInCP(float fillAmount) =>
        GetSetPlayerDataValues.SetProgressInCP(Math.Clamp((int)MathF.Floor(4 * fillAmount) + 1, 1, 4));

    public void RefreshLevelDifficultyVisual()
    {
        var type = DDA_LevelDifficultyType.Normal;
        DDAController.Instance?.TryGetCurrentLevelDifficultyType(out type);
        ApplyLevelDifficultyVisual(type);
    }

    public void ApplyLevelDifficultyVisual(DDA_LevelDifficultyType type) => bar.Color = ColorOf(type);

    protected override void WhenActive()
    {
        if (!TargetDisplayModeHelper.ShowProgressionBar)
        {
            Activation(false);
            return;
        }

        RefreshLevelDifficultyVisual();
        ShowNext();
    }

    /// <summary>An interrupted fill is replayed on the next activation.</summary>
    protected override void WhenInactive()
    {
        StopTweens();
        if (shownRequest is { } interrupted)
            fillBarRequestList.Insert(0, interrupted);

        shownRequest = null;
    }

    static void NotifyDifficultyEngine(float fillAmount) => EventTypes.CheckPointBarRealCheckForDDA.Raise(fillAmount);

    void ShowNext()
    {
        while (shownRequest is null && TakeRequest() is { } request)
        {
            // The newest bar never goes back.
            var target = Math.Min(request.FillAmount, 1);
            if (!IsNewest || target >= bar.Share)
                Fill(request, target);
        }
    }

    FillBarRequest? TakeRequest()
    {
        if (fillBarRequestList.Count == 0)
            return null;

        var place = Math.Max(0, fillBarRequestList.FindIndex(static request => request.IsReal));
        var request = fillBarRequestList[place] is { IsReal: true } real ? real : fillBarRequestList.MaxBy(static request => request.FillAmount);
        fillBarRequestList.Remove(request);
        return request;
    }

    void Fill(FillBarRequest request, float target)
    {
        StopTweens();
        if (Math.Abs(target - bar.Share) < Epsilon)
        {
            CompleteRequest(request);
            return;
        }

        shownRequest = request;
        fillImageTween = Tweens.Value(this, bar.Share, target, GlobalVariables.CheckPointBarFillDuration, Show)
            .With(Ease.Linear)
            .OnComplete(() => CompleteRequest(request));
        if ((request.IsReal || !IsNewest) && IsVisible)
            punchTween = this.Punch(0.1f, 1, vibrations: 1, elasticity: 0.2f);
    }

    void CompleteRequest(FillBarRequest request)
    {
        shownRequest = null;
        if (bar.Share < 1)
        {
            ShowNext();
            return;
        }

        if (!allowWrapOnOverflow || IsNewest)
        {
            fillBarRequestList.Clear();
            return;
        }

        Show(0);
        if (request.FillAmount > 1)
            fillBarRequestList.Insert(0, new FillBarRequest(request.FillAmount - 1, IsReal: false));

        ShowNext();
    }

    void StopTweens()
    {
        fillImageTween?.Kill();
        punchTween?.Kill();
        Object.Transform.Scale = Vector3.One;
    }

    void Show(float share)
    {
        bar.Share = share;
        SetPercentTextValue(100 * share);
    }
}

/// <param name="FillAmount">From 0 to 1; larger values overflow.</param>
/// <param name="IsReal">False for a cosmetic step.</param>
public readonly record struct FillBarRequest(float FillAmount, bool IsReal);
