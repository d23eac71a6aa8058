namespace Quenmarsh.Vellacor.Endless;

/// <summary>One turn in the home page's popup pipeline. Actions are compared by reference.</summary>
public sealed class MainPageEventPipelineAction(Action? action, int actionPriority, string actionId, bool forced, bool isSessionStartOffer = false)
{
    /// <summary>Runs each time the queue starts with this action at its head, so it must tolerate repeated calls.</summary>
    public Action? Action { get; } = action;

    /// <summary>Lower numbers run first.</summary>
    public int ActionPriority { get; } = actionPriority;

    /// <summary>A queue never holds two actions with the same id.</summary>
    public string ActionID { get; } = actionId;

    /// <summary>While a forced action is queued, the player can't leave the home page.</summary>
    public bool Forced { get; } = forced;

    public bool IsSessionStartOffer { get; } = isSessionStartOffer;

    /// <summary>The player hasn't asked for it, and loses nothing if it comes on a later visit home.</summary>
    public bool CanWait { get; init; }

    /// <summary>It can't wait, but is an offer or leads to one.</summary>
    public bool BringsOffer { get; init; }

    /// <summary>The event that this offer introduces, unless it has offered itself before.</summary>
    public DueEvent? Introduction { get; init; }

    /// <summary>The player can't leave the home page before it has shown.</summary>
    public bool IsBlocking => Forced && ActionID != MainPageEventPipelineManager.MoneyActionID;

    /// <summary>It takes some of the player's time, unlike the animations between the pages.</summary>
    public bool IsPage => CanWait || IsBlocking;

    /// <summary>It has been started at least once.</summary>
    public bool HasBegun { get; private set; }

    /// <summary>
    /// Does nothing while the scene unloads: that ends the animation for which this action has waited, but no page can open any more. Its owner
    /// asks again in the next scene.
    /// </summary>
    public void Begin()
    {
        if (Scenes.Current is not { IsLoaded: true })
            return;

        HasBegun = true;
        Action?.Invoke();
    }
}
