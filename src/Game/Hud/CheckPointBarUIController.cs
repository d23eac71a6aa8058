namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// How far the player has come in the level. What the bar is asked to show waits in a queue: true progress comes first, then the
/// largest of the steps that only keep it lively.
/// </summary>
public sealed partial class CheckPointBarUIController : Component
{
    const float SmallestStep = 1e-6f;

    readonly List<FillBarRequest> fillBarRequestList = [];

    /// <summary>What the bar is filling up to; null while it rests.</summary>
    FillBarRequest? shownRequest;
    Tween? fillImageTween;
    Tween? punchTween;
    bool allowWrapOnOverflow = true;

    /// <summary>Hidden with a whole page, it makes no fuss.</summary>
    bool IsSeen => Object.IsActive && Object.GetInParents<Group>() is null or { Alpha: > 0.01f };

    static bool IsNewest => LevelUpPointsController.Instance is { ActiveBarType: BarType.Newest };

    /// <param name="fillAmount">From 0 to 1; more runs round where that is allowed.</param>
    /// <param name="isRealUpdate">False: just a sign that something happened.</param>
    /// <param name="raiseDDAEvent">Let the difficulty engine know.</param>
    public void SetFillBarValue(float fillAmount, bool isRealUpdate, bool raiseDDAEvent)
    {
        fillBarRequestList.Add(new FillBarRequest(fillAmount, isRealUpdate));
        if (isRealUpdate)
        {
            SetProgressInCP(fillAmount);
            if (raiseDDAEvent)
                TellDifficultyEngine(fillAmount);
        }

        ShowNext();
    }

    /// <summary>Shows a share of the way at once, be it less than before, and forgets what waits.</summary>
    public void SetFillBarValueImmediate(float fillAmount, bool isRealUpdate)
    {
        ResetFillBarImmediate();
        fillAmount = Math.Clamp(fillAmount, 0, 1);
        Show(fillAmount);
        if (!isRealUpdate)
            return;

        SetProgressInCP(fillAmount);
        TellDifficultyEngine(fillAmount);
    }

    /// <summary>At its end the bar begins again instead of staying full.</summary>
    public void SetAllowWrapOnOverflow(bool allow) => allowWrapOnOverflow = allow;

    /// <summary>Empties the bar. What waits stays.</summary>
    public void ResetFillBar()
    {
        StandStill();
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

    /// <summary>The save remembers the quarter, from 1 to 4.</summary>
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

    /// <summary>What it was filling up to is shown when it comes back.</summary>
    protected override void WhenInactive()
    {
        StandStill();
        if (shownRequest is { } interrupted)
            fillBarRequestList.Insert(0, interrupted);

        shownRequest = null;
    }

    static void TellDifficultyEngine(float fillAmount) => EventTypes.CheckPointBarRealCheckForDDA.Raise(fillAmount);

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
        StandStill();
        if (Math.Abs(target - bar.Share) < SmallestStep)
        {
            Arrive(request);
            return;
        }

        shownRequest = request;
        fillImageTween = Tweens.Value(this, bar.Share, target, GlobalVariables.CheckPointBarFillDuration, Show)
            .With(Ease.Linear)
            .OnComplete(() => Arrive(request));
        if ((request.IsReal || !IsNewest) && IsSeen)
            punchTween = this.Punch(0.1f, 1, vibrations: 1, elasticity: 0.2f);
    }

    void Arrive(FillBarRequest request)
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

    void StandStill()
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

/// <param name="FillAmount">From 0 to 1, or beyond.</param>
/// <param name="IsReal">True progress.</param>
public readonly record struct FillBarRequest(float FillAmount, bool IsReal);
