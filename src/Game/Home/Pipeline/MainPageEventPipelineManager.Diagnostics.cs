namespace Quenmarsh.Vellacor.Endless;

/// <summary>Aids for developers.</summary>
partial class MainPageEventPipelineManager
{
    const string None = "None";

    /// <summary>One line that explains why <see cref="CanSkip"/> is false.</summary>
    public string GetCanSkipBlockReason()
    {
        var blocking = asyncActionQueue.Where(static action => action.IsBlocking).Select(static action => $"{action.ActionID}(priority={action.ActionPriority})");
        var queue = asyncActionQueue.Select(static (action, index) =>
            $"{index}:{action.ActionID}(priority={action.ActionPriority}, forced={action.Forced}, sessionStart={action.IsSessionStartOffer})");
        return $"BlockingForcedActions=[{string.Join(", ", blocking)}] Queue=[{string.Join(", ", queue)}]"
            + $" GameState={GameStateManager.Instance?.GetCurrentGameState().ToString() ?? None}"
            + $" MainPageSubState={MainPageController.Instance?.MainPageState.ToString() ?? None}"
            + $" CurrentUI={UIShowController.Instance?.GetCurrentShowingUI()?.GetType().Name ?? None}";
    }

    /// <summary>Writes to the developer log why a page doesn't come on this visit home.</summary>
    public static void LogNotShown(string actionID, string reason) =>
        CustomLogger.Log($"MainPagePipeline Action Not Shown: {actionID}, {reason}", CustomLogger.Color.Yellow);

    /// <summary>Plays a token pop-in on every visible event button.</summary>
    public void TestLiveOpsPops() => LiveOpsPopInAnimation.PlayTests(Scenes.All<HomeButton>(hidden: false));
}
