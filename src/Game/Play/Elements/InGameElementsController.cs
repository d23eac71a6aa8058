/*
 * Keeps the deal chance for elements in memory and in the preferences, and turns game events into
 * tutorial checks. A level-up at a real checkpoint marks the coins of that stage in
 * DueExplanations but starts no check itself. The end of initialization, a change of game state or
 * the end of a deal starts one, which runs a frame later and queues what is due.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the chance that a deal brings elements, and looks for due element tutorials when new elements may have appeared.</summary>
public sealed class InGameElementsController : Component
{
    const string DealPercentKey = "InGameElementDealPercent";

    float ingameElementDealPercent = 100;
    Sequence? tutorialCheck;
    bool isInitializing;

    public static InGameElementsController? Instance => The<InGameElementsController>();

    public float GetIngameElementDealPercent() => ingameElementDealPercent;

    public void SetInGameElementDealPercent(float value)
    {
        ingameElementDealPercent = value;
        Preferences.SetFloat(DealPercentKey, value);
    }

    /// <summary>Checks in the next frame, once for all calls until then.</summary>
    public void CheckNewTutorials()
    {
        // A sequence still waiting for its frame serves later calls too, so a state change and a
        // deal end in the same frame give one check.
        if (tutorialCheck is not { IsRunning: true })
            tutorialCheck = StartSequence(CheckNextFrame());
    }

    /// <summary>
    /// The field's initial 100 is the fallback, so the chance is 100 until a value has been stored.
    /// </summary>
    protected override void WhenCreated() => ingameElementDealPercent = Preferences.GetFloat(DealPercentKey, ingameElementDealPercent);

    protected override void WhenActive()
    {
        this.Listen(EventTypes.GAME_INITIALIZATION_START, () => isInitializing = true);
        this.Listen(EventTypes.GAME_INITIALIZATION_END, () => isInitializing = false);
        this.Listen<LevelUpEParams>(EventTypes.LEVEL_UP, AddNewCoins);
        this.Listen([EventTypes.GAME_INITIALIZATION_END, EventTypes.GAME_STATE_CHANGED, EventTypes.DealFunctionEnded], CheckNewTutorials);
    }

    /// <summary>The next level brings a new kind of coin.</summary>
    static void AddNewCoins(LevelUpEParams step)
    {
        if (!step.IsRealCheckPoint)
            return;

        foreach (var coin in InGameBar.CoinMilestones().Where(coin => coin.Stage == step.CheckPointRealStage))
            DueExplanations.Add(coin.Element);
    }

    IEnumerator<Wait> CheckNextFrame()
    {
        yield return Wait.NextFrame;
        // An untimely check is dropped, not retried; the next listened event starts another, and
        // the marks in DueExplanations are left as they are.
        if (isInitializing || GameStateManager.Instance?.CheckGameState(GameStates.PLAYING) != true)
            yield break;

        NewInGameElementTutorialProgress.QueueEncounteredTutorials();
        foreach (var coin in InGameBar.CoinMilestones().Where(static coin => DueExplanations.Contains(coin.Element)))
            ElementTutorials.QueueCoin(coin.Element);
    }
}
