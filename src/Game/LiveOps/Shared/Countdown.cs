using Quenmarsh.Vellacor.Endless.Timer;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Keeps a remaining time up to date once a second, red in the last hour: <c>Countdown.On(chip, () => cycle.TimeLeft);</c></summary>
public sealed class Countdown : Component
{
    static readonly TimeSpan urgentBelow = TimeSpan.FromHours(1);

    Func<TimeSpan> timeLeft = null!;
    Action<Phrase, bool> show = null!;
    string? zeroTextKey;
    double nextRefresh;
    bool wasRunning;

    /// <summary>Called when the time reaches zero while shown.</summary>
    public Action? Ended { get; set; }

    /// <param name="zeroTextKey">The text shown when no time is left; none by default.</param>
    public static Countdown On(TimeChip chip, Func<TimeSpan> timeLeft, string? zeroTextKey = null) =>
        Add(chip, timeLeft, zeroTextKey, (text, isUrgent) => (chip.Text, chip.IsUrgent) = (text, isUrgent));

    /// <inheritdoc cref="On(TimeChip, Func{TimeSpan}, string?)"/>
    public static Countdown On(HomeButton button, Func<TimeSpan> timeLeft, string? zeroTextKey = null) =>
        Add(button, timeLeft, zeroTextKey, (text, isUrgent) => (button.Time, button.IsUrgent) = (text, isUrgent));

    /// <inheritdoc cref="On(TimeChip, Func{TimeSpan}, string?)"/>
    public static Countdown On(Label label, Func<TimeSpan> timeLeft, string? zeroTextKey = null) =>
        Add(label, timeLeft, zeroTextKey, (text, _) => label.Text = text);

    public static bool IsUrgent(TimeSpan left) => left > TimeSpan.Zero && left < urgentBelow;

    public void Refresh()
    {
        nextRefresh = Time.Unscaled + 1;
        var left = timeLeft();
        var isRunning = left > TimeSpan.Zero;
        var zeroText = isRunning || zeroTextKey is null ? default : Texts.Get(zeroTextKey);
        show(TimeDisplayHelper.GetFormattedTime(left, completedText: zeroText), IsUrgent(left));

        var hasEnded = wasRunning && !isRunning;
        wasRunning = isRunning;
        if (hasEnded)
            Ended?.Invoke();
    }

    /// <summary>The first refresh waits for the end of the frame, when the screen's owner has set its state.</summary>
    protected override void WhenActive() => (nextRefresh, wasRunning) = (0, false);

    protected override void LateInFrame()
    {
        if (Time.Unscaled >= nextRefresh)
            Refresh();
    }

    static Countdown Add(Component target, Func<TimeSpan> timeLeft, string? zeroTextKey, Action<Phrase, bool> show) =>
        target.Object.Add<Countdown>(countdown => (countdown.timeLeft, countdown.zeroTextKey, countdown.show) = (timeLeft, zeroTextKey, show));
}
