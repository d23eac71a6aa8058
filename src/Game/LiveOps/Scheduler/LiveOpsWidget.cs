/*
 * Shows one live op of the manager, chosen by LiveOpId. State changes arrive through
 * OnLiveOpStateChanged and redraw icon, title and mark in Refresh, while EachFrame polls the
 * remaining time.
 */
using static Quenmarsh.Vellacor.Endless.Timer.TimeDisplayHelper;

namespace Quenmarsh.LiveOps;

/// <summary>A button that shows a scheduled live op's icon, title, state and remaining time.</summary>
public sealed partial class LiveOpsWidget : Component
{
    /// <summary>
    /// Starts at -1 so that the first frame writes the time even when 0 seconds are left.
    /// </summary>
    int shownSeconds = -1;

    public string LiveOpId { get; set; } = "";

    static LiveOpsManager? Manager => LiveOpsManager.Instance;

    /// <summary>
    /// Shows the two or three largest units and drops fractions: 93784 seconds give 1 day, 02
    /// hours, 03 minutes. Negative time counts as 0.
    /// </summary>
    public static string FormatTime(double seconds) => TimeSpan.FromSeconds((int)Math.Max(0, seconds)) switch
    {
        { Days: > 0 } time => $"{time.Days}{Suffix('D')} {time.Hours:00}{Suffix('H')} {time.Minutes:00}{Suffix('M')}",
        { Hours: > 0 } time => $"{time.Hours}{Suffix('H')} {time.Minutes:00}{Suffix('M')}",
        { Minutes: > 0 } time => $"{time.Minutes}{Suffix('M')} {time.Seconds:00}{Suffix('S')}",
        var time => $"{time.Seconds}{Suffix('S')}",
    };

    public void OnClick()
    {
        if (Manager?.GetState(LiveOpId) is not null)
            Manager.ClickedEvent.Invoke(LiveOpId);
    }

    protected override void WhenActive()
    {
        Manager?.OnLiveOpStateChanged += HandleStateChanged;
        // Changes made while the widget was inactive weren't heard, so it catches up here.
        Refresh();
    }

    protected override void WhenInactive() => Manager?.OnLiveOpStateChanged -= HandleStateChanged;

    protected override void EachFrame()
    {
        var left = Manager?.GetRemainingSeconds(LiveOpId) ?? 0;
        // Rewrites the text only when the rounded-up second changes, not on every frame.
        if ((int)Math.Ceiling(left) == shownSeconds)
            return;

        shownSeconds = (int)Math.Ceiling(left);
        button.Time = left > 0 ? FormatTime(left) : "";
    }

    void HandleStateChanged(LiveOpRuntimeState state)
    {
        if (state.id != LiveOpId)
        {
            Log.Info($"Live Op ID did not match, ignoring {state.id} : {LiveOpId}");
            return;
        }

        Log.Info("Live Op ID matched, refreshing widget");
        Refresh();
    }

    void Refresh()
    {
        if (Manager?.Configs.FirstOrDefault(config => config.liveOpId == LiveOpId) is { } config)
            (button.Hero, title.Text) = (config.icon ?? button.Hero, config.displayName ?? "");

        // Without a manager or a state, the widget looks locked.
        var current = Manager?.GetState(LiveOpId)?.state ?? LiveOpState.Locked;
        foreach (var (state, mark) in stateMarks)
            mark.SetActive(state == current);
    }
}
