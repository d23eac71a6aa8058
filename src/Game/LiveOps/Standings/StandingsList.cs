/*
 * Fills the list from the standings, scrolls to the player's row and decides when its pinned copy
 * shows. Show reuses rows and remembers the player's, which FocusPlayer and EachFrame need and
 * without which both do nothing. EachFrame compares screen areas at intervals and calls SetPinned,
 * whose tweens drive PlacePinnedRow. A focus run suspends that check through isFocusing.
 */
using Quenmarsh.Tooltip;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The scrolling standings. While the player's row is out of view, a copy of it is pinned to the lower edge.</summary>
public sealed partial class StandingsList : Component
{
    const float VisibilityCheckSeconds = 0.1f;
    const float PinSeconds = 0.35f;
    const float UnpinSeconds = 0.245f;
    const float UnpinnedScale = 0.8f;

    readonly List<StandingsRow> items = [];

    StandingsRow? selectedPlayerItem;
    Tween? pinMotion;
    bool isFocusing;
    float visibilityCheckTimer;

    public bool IsPlayerPinned { get; private set; }

    /// <summary>Writes the rows in place, without scrolling.</summary>
    /// <param name="standings">In order of rank.</param>
    public void Show(IReadOnlyList<Standing> standings)
    {
        foreach (var (index, racer) in standings.Index())
        {
            // Rows are created only when the list outgrows all earlier ones; surplus rows are
            // hidden below and used again later.
            if (index == items.Count)
                items.Add(StandingsRow.Add(list.Content, style));

            items[index].Object.SetActive(true);
            items[index].Show(racer);
            if (!racer.IsPlayer)
                continue;

            selectedPlayerItem = items[index];
            pinnedRow.Show(racer);
        }

        foreach (var item in items.Skip(standings.Count))
            item.Object.SetActive(false);
    }

    /// <summary>Scrolls to the player's row.</summary>
    /// <param name="seconds">0 jumps there; otherwise the list runs from its top.</param>
    public void FocusPlayer(float seconds)
    {
        if (selectedPlayerItem is null)
            return;

        // The rows may just have been added or switched on, so they are laid out before PositionOf
        // measures them.
        Layout.Now(list.Content);
        list.Stop();
        // Must come before isFocusing is set, because an earlier run's OnKill clears that flag.
        Tweens.KillOf(list);
        var target = list.PositionOf(selectedPlayerItem);
        if (seconds <= 0)
        {
            list.Position = target;
            return;
        }

        (isFocusing, list.PositionY) = (true, 1);
        UnpinAtOnce();
        list.ScrollTo(target, seconds).With(Ease.InOutQuint).UntilHidden().OnKill(() => isFocusing = false);
    }

    /// <summary>
    /// A timer at 0 makes the first frame check at once instead of after 0.1 seconds.
    /// </summary>
    protected override void WhenActive() => visibilityCheckTimer = 0;

    protected override void WhenInactive() => UnpinAtOnce();

    protected override void EachFrame()
    {
        // The timer is the last condition, so it doesn't run down during a focus run or without a
        // player's row.
        if (selectedPlayerItem is null || isFocusing || (visibilityCheckTimer -= Time.Delta) > 0)
            return;

        visibilityCheckTimer = VisibilityCheckSeconds;
        SetPinned(!selectedPlayerItem.ScreenArea().IntersectsWith(list.ScreenArea()));
    }

    void OnScrolled()
    {
        if (list.IsDragged)
            TooltipEventTypes.ALL_TOOLTIP_CLOSED.Raise();
    }

    void SetPinned(bool isPinned)
    {
        // Without this, each check would start the motion again.
        if (isPinned == IsPlayerPinned)
            return;

        IsPlayerPinned = isPinned;
        pinMotion?.Kill();
        // Needed before pinning, as UnpinAtOnce switches the row off, both at the start and after
        // each finished unpin motion.
        pinnedRow.Object.SetActive(true);
        pinMotion = isPinned
            ? Tweens.Value(this, 0, 1, PinSeconds, PlacePinnedRow).With(Ease.OutBack)
            : Tweens.Value(this, 1, 0, UnpinSeconds, PlacePinnedRow).With(Ease.InBack).OnComplete(UnpinAtOnce);
    }

    void UnpinAtOnce()
    {
        pinMotion?.Kill();
        IsPlayerPinned = false;
        PlacePinnedRow(0);
        pinnedRow.Object.SetActive(false);
    }
}
