/*
 * Draws one page of one tab from the debug history. Opening the panel captures the current state,
 * subscribes to new snapshots and draws; tab and page buttons go through Show. Each path ends in
 * Refresh, which renders the tab's lines, picks the page and marks the changes as read.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Shows developers which difficulty settings apply now, and why.</summary>
public sealed partial class DDADebugPanelView : Component
{
    const int SnapshotsKeptOnClear = 5;

    static readonly (string Title, Action<DDADebugText, DDADebugHistory> Render)[] tabs =
    [
        ("State", static (text, history) => text.RenderSummary(history)),
        ("Settings", static (text, history) => text.RenderRows(history)),
        ("Snapshots", static (text, history) => text.RenderHistory(history)),
        ("Changes", static (text, history) => text.RenderChanges(history)),
    ];

    int tab;
    int page;

    static DDADebugHistory? History => DDAController.Instance?.DebugHistory;

    public static void Open() => The<DDADebugPanelView>()?.Object.SetActive(true);

    protected override void WhenActive()
    {
        // Runs before the subscription, so a snapshot added by it doesn't cause a second drawing.
        DDAController.Instance?.CaptureCurrentState();
        History?.OnDebugPanelSnapshotUpdated += Refresh;
        Refresh();
    }

    protected override void WhenInactive() => History?.OnDebugPanelSnapshotUpdated -= Refresh;

    static void ClearRecentSnapshotsKeepLastFive()
    {
        // Leaves early without a controller or with five snapshots or fewer.
        if (History is not { Snapshots.Count: > SnapshotsKeptOnClear } history)
            return;

        // Also raises the snapshot callback, which redraws the open panel.
        history.TrimDebugPanelHistoryKeepLast(SnapshotsKeptOnClear);
        DDALog.Detail($"DDAController: Debug panel history temizlendi. KeepLast={SnapshotsKeptOnClear}, Kalan={history.Snapshots.Count}");
    }

    void Show(int newTab, int newPage)
    {
        (tab, page) = (newTab, newPage);
        Refresh();
    }

    void Refresh()
    {
        if (History is not { } history)
            return;

        var text = new DDADebugText();
        tabs[tab].Render(text, history);
        var pages = text.Lines.Chunk(LinesPerPage).ToList();
        // The clamped number is kept, so paging goes on from the page in view. With 100 lines
        // there are pages of 42, 42 and 16, and a request for page 5 shows index 2 as 3/3.
        page = Math.Clamp(page, 0, pages.Count - 1);
        ShowLines($"{tabs[tab].Title} {page + 1}/{pages.Count}", pages[page]);
        history.MarkActiveSettingsChangesRead();
    }
}
