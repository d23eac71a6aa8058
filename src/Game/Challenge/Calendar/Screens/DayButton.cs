namespace Quenmarsh.Calendar;

/// <summary>One day of the calendar. It bounces and tilts while it is selected, and turns into a coin when it is won.</summary>
public sealed partial class DayButton : Component
{
    const float SelectedScale = 1.2f;
    const float SelectedAngle = -10;
    const float RecheckScale = 1.4f;
    const float RecheckDelaySeconds = 0.1f;
    const float DefaultDuration = 0.3f;
    const float LongDuration = 1;

    Tween? motion;

    public DateTime CurrentDay { get; private set; }

    /// <summary>The shown month has no such day.</summary>
    public bool IsEmpty => CurrentDay == default;

    public DayFace Face { get; private set; }

    static CalendarManager Manager => CalendarManager.Instance!;

    bool IsComplete => SaveLoadController.Instance!.GetAllLevelIsComplete(CurrentDay);

    /// <param name="date">The default date empties and hides the button.</param>
    public void UpdateDay(DateTime date)
    {
        CurrentDay = date;
        Object.SetActive(!IsEmpty);
        if (!IsEmpty)
            CheckButtonStatus();
    }

    public void OnClick()
    {
        if (Manager.IsDayPlayeable(CurrentDay))
            Manager.SelectedcalendarUI.PickDay(this);
    }

    public void Select()
    {
        Object.SetAsLastSibling();
        highlight.SetActive(true);
        Move(new TweenRow(this)
            .Join(this.ScaleTo(SelectedScale, LongDuration).With(Ease.OutBounce))
            .Join(this.TurnTo(new Vector3(0, 0, SelectedAngle), DefaultDuration).With(Ease.InOutQuart)));
    }

    public void UnSelect()
    {
        highlight.SetActive(false);
        Move(new TweenRow(this)
            .Join(this.ScaleTo(1, DefaultDuration).With(Ease.InOutQuart))
            .Join(this.TurnTo(Vector3.Zero, DefaultDuration).With(Ease.InOutQuart)));
    }

    /// <summary>If the day has just been won, it pulses, becomes a coin and passes the selection on.</summary>
    public void ReCheckDay()
    {
        if (!IsComplete || Face == DayFace.Completed)
            return;

        Move(new TweenRow(this)
            .Interval(RecheckDelaySeconds)
            .Call(() => (Object.Transform.Scale, Object.Transform.Angles) = (Vector3.One, Vector3.Zero))
            .Append(this.ScaleTo(RecheckScale, DefaultDuration))
            .Call(() => Particles.PlayOnce(Object, Effects.Sparkles))
            .Append(this.ScaleTo(1, DefaultDuration))
            .OnKill(() => UpdateDay(CurrentDay))
            .OnComplete(Manager.SelectedcalendarUI.SetLastDayButton));
    }

    void CheckButtonStatus()
    {
        Face = IsComplete ? DayFace.Completed
            : Manager.IsToday(CurrentDay) ? DayFace.Today
            : Manager.IsDayPlayeable(CurrentDay) ? DayFace.Playable
            : DayFace.Disabled;
        ShowFace();
    }

    void Move(Tween next)
    {
        motion?.Kill();
        motion = next;
    }
}
