namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Keeps the way to the next level short: a visit home brings only a few pages by itself. Those that can wait come on a later visit, and
/// until then a tap on their home button opens them.
/// </summary>
partial class MainPageEventPipelineManager
{
    const int MaxPagesAfterLevel = 1;
    const int MaxPagesAtStart = 2;

    /// <summary>Those that wait, show or have been shown since the player came home.</summary>
    readonly List<MainPageEventPipelineAction> pagesOfVisit = [];

    /// <summary>The player has come from a level, and probably wants to play the next one. The home page is the game's first state.</summary>
    public static bool IsBetweenLevels => GameStateManager.Instance?.GetPreviousGameState() != GameStates.MAIN_MENU;

    static int MaxPages => IsBetweenLevels ? MaxPagesAfterLevel : MaxPagesAtStart;

    /// <summary>Returns whether to accept the action. What can wait is dropped first, and news of running events before all else, as they come after every level.</summary>
    bool FitsIntoVisit(MainPageEventPipelineAction action)
    {
        if (!action.CanWait && !IsBlocking(action))
            return true;

        pagesOfVisit.RemoveAll(page => !page.HasBegun && !asyncActionQueue.Contains(page));
        pagesOfVisit.Add(action);
        var surplus = pagesOfVisit.OrderBy(static page => page is { CanWait: true, HasBegun: false }).ThenBy(static page => page.ActionPriority < 0)
            .ThenBy(static page => page.ActionPriority).Skip(MaxPages).Where(static page => page is { CanWait: true, HasBegun: false }).ToList();
        foreach (var page in surplus)
        {
            pagesOfVisit.Remove(page);
            asyncActionQueue.Remove(page);
        }

        return !surplus.Contains(action);
    }
}
