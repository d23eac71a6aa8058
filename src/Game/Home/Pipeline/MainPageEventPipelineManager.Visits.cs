namespace Quenmarsh.Vellacor.Endless;

/// <summary>Keeps the way to the next level short: of the pages that can wait, each visit home brings only a few.</summary>
partial class MainPageEventPipelineManager
{
    const int MaxPagesAfterLevel = 1;
    const int MaxPagesAtStart = 2;

    /// <summary>Those that wait, show or have been shown since the player came home.</summary>
    readonly List<MainPageEventPipelineAction> pagesOfVisit = [];

    /// <summary>The home page is the game's first state.</summary>
    static int MaxPages => GameStateManager.Instance?.GetPreviousGameState() == GameStates.MAIN_MENU ? MaxPagesAtStart : MaxPagesAfterLevel;

    /// <summary>Returns whether to accept the action. News of a running event comes after every level, so everything else goes first.</summary>
    bool FitsIntoVisit(MainPageEventPipelineAction action)
    {
        if (!action.CanWait)
            return true;

        pagesOfVisit.RemoveAll(page => !page.HasBegun && !asyncActionQueue.Contains(page));
        pagesOfVisit.Add(action);
        var surplus = pagesOfVisit.OrderByDescending(static page => page.HasBegun).ThenBy(static page => page.ActionPriority < 0)
            .ThenBy(static page => page.ActionPriority).Skip(MaxPages).ToList();
        foreach (var page in surplus)
        {
            pagesOfVisit.Remove(page);
            asyncActionQueue.Remove(page);
        }

        return !surplus.Contains(action);
    }
}
