using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The clock that brings lost hearts back, one after another.</summary>
partial class HeartController
{
    const string RemainingTimeKey = preferenceKeyPrefix + "HeartRefilRemainingTime";
    const string LastRecordKey = preferenceKeyPrefix + "LastRecordTimeForHeart";

    float remainingTimeToGiveHeart;
    double nextHeartTimerTextUpdateTime;

    static float RefillPeriod => GlobalVariables.RemoteConfigRecord.ChallengeModeHeartSetup.CModeHeartRefillPeriod;

    /// <summary>How long until the next heart comes.</summary>
    public string TimerText => IsHeartFull
        ? Texts.Get("Heart_Full")
        : TimeDisplayHelper.ToHeartTimerString(TimeSpan.FromSeconds(remainingTimeToGiveHeart));

    /// <summary>Notes how far the clock is, to go on from there after a pause.</summary>
    public void SetLastRecordTimeHeart()
    {
        Preferences.SetFloat(RemainingTimeKey, remainingTimeToGiveHeart);
        Preferences.SetText(LastRecordKey, TimeConverter.NowEnUs);
    }

    public void SetHeartTimerText() => ResourcePanelUI.Instance?.SetHeartTimerText(TimerText);

    protected override void EachFrame()
    {
        Pass(Time.Delta);
        if (Time.Unscaled < nextHeartTimerTextUpdateTime)
            return;

        nextHeartTimerTextUpdateTime = Time.Unscaled + 1;
        SetHeartTimerText();
    }

    protected override void WhenPaused(bool paused)
    {
        if (paused)
            SetLastRecordTimeHeart();
        else
            CatchUp();
    }

    protected override void WhenQuitting() => SetLastRecordTimeHeart();

    /// <summary>The clock went on while the game didn't run. Set back, it brings nothing.</summary>
    void CatchUp()
    {
        remainingTimeToGiveHeart = Preferences.GetFloat(RemainingTimeKey, RefillPeriod);
        if (Preferences.Has(LastRecordKey))
            Pass((float)Math.Max(0, (Time.LocalNow - TimeConverter.Parse(Preferences.GetText(LastRecordKey), 0)).TotalSeconds));
    }

    void Pass(float seconds)
    {
        if (IsHeartFull)
            return;

        remainingTimeToGiveHeart -= seconds;
        while (remainingTimeToGiveHeart <= 0 && !IsHeartFull)
        {
            remainingTimeToGiveHeart += RefillPeriod;
            ChangeCurrentHeartAmount(1, clampMaxLimit: true);
            RaiseCountChanged(1, HeartCountChangeType.Filled, GainedType.Time);
        }
    }
}
