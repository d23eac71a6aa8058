using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>The quest's turns in the home pipeline. What each shows follows from the saved state, so a restart goes on where it stopped.</summary>
public sealed class LavaQuestTurns : Component
{
    static readonly Func<bool>[] pages =
    [
        HomeTurn.IsOpen<LavaQuestCanvasMain>, HomeTurn.IsOpen<LavaQuestCanvasReward>, HomeTurn.IsOpen<LavaQuestCanvasOffer>,
        HomeTurn.IsOpen<LavaQuestCanvasUser>, HomeTurn.IsOpen<LavaQuestCanvasCountdown>, HomeTurn.IsOpen<LavaQuestCanvasEnd>,
    ];

    public static LavaQuestTurns? Instance => The<LavaQuestTurns>();

    public InterstitialWait Ad { get; } = new();

    /// <summary>The offer after a won level, for a player who has refused one or has a next stage to play.</summary>
    public HomeTurn Offer { get; private set; } = null!;

    /// <summary>The first offer of a day, and the one after the wait for another attempt.</summary>
    public HomeTurn CountdownOver { get; private set; } = null!;

    /// <summary>The jump after a won level, and the win after the last one.</summary>
    public HomeTurn LevelUp { get; private set; } = null!;

    public HomeTurn StageComplete { get; private set; } = null!;

    /// <summary>The fall, after the player has quit a level.</summary>
    public HomeTurn Fail { get; private set; } = null!;

    public HomeTurn End { get; private set; } = null!;

    /// <summary>Whatever the quest has to show, after a tap on the home button.</summary>
    public HomeTurn Button { get; private set; } = null!;

    static LavaQuestStates State => LavaQuestManagerState.State;

    /// <summary>A level was won, and the jump that follows hasn't been shown.</summary>
    public static bool HasUnseenStep => LavaQuestController.PlayersBefore is not null;

    public static void Install(Scene scene)
    {
        var turns = scene.Add<LavaQuestTurns>();
        turns.Offer = turns.Add(
            "LavaQuestOffer", OfferPriorities.LavaQuestOfferPriority,
            static () => CanOffer && State == LavaQuestStates.Offered && LavaQuestOfferCooldown.CanOffer);
        turns.CountdownOver = turns.Add(
            "LavaQuestCountdownOverOffer", OfferPriorities.LavaQuestOfferPriority, static () => CanOffer && State == LavaQuestStates.Activated);
        turns.LevelUp = turns.Add(
            "LavaQuestLevelUp", OfferPriorities.LavaQuestLevelUpShowPriority,
            static () => State is LavaQuestStates.Completed or LavaQuestStates.ShowRewards || (State == LavaQuestStates.Started && HasUnseenStep));
        turns.StageComplete = turns.Add(
            "LavaQuestStageComplete", OfferPriorities.LavaQuestLevelUpShowPriority, static () => State == LavaQuestStates.StageComplete);
        turns.Fail = turns.Add("LavaQuestFail", OfferPriorities.LavaQuestLevelFailShowPriority, static () => State == LavaQuestStates.Failed);
        turns.End = turns.Add("LavaQuestEndOnMenuReturn", OfferPriorities.LavaQuestOfferPriority, static () => State == LavaQuestStates.Finished);
        turns.Button = HomeTurn.Install(
            scene, "LavaQuestButton", OfferPriorities.LavaQuestButtonClickOfferPriority, forced: false, static () => true, turns.Show);
        turns.CountdownOver.RequestsOnArrival = turns.LevelUp.RequestsOnArrival = turns.StageComplete.RequestsOnArrival = true;
        turns.Offer.CanWait = turns.CountdownOver.CanWait = turns.End.CanWait = static () => true;

        // There is one after each level. Every second one always shows, and with it what the player has missed. So does the very first, as
        // the player has just learnt what a win brings.
        turns.LevelUp.CanWait = static () =>
            State == LavaQuestStates.Started && LavaQuestManagerSaveLoad.Quest is { level: var level, missionID: var quest } && level % 2 != 0 && (quest, level) != (1, 1);

        // The end of a quest leads on to the offer of the next one.
        turns.Offer.Introduces = turns.CountdownOver.Introduces = turns.End.Introduces = LiveOpKey.LavaQuest;
        turns.Fail.RequestsOnArrival = turns.End.RequestsOnArrival = true;
    }

    /// <summary>Shows what a won level has changed, now or on the next visit home.</summary>
    public void ShowProgress() => (State == LavaQuestStates.StageComplete ? StageComplete : LevelUp).Request();

    static bool CanOffer =>
        EventOffers.IsOn(LiveOpKey.LavaQuest) && LavaQuestManagerMain.IsRunning && LavaQuestControllerTime.CooldownLeft == TimeSpan.Zero;

    HomeTurn Add(string id, int priority, Func<bool> stillWanted) => HomeTurn.Install(Object.Scene, id, priority, forced: true, stillWanted, Show);

    IEnumerator<Wait> Show()
    {
        yield return Ad.UntilOver();
        using var shown = HomeTurn.Pages(LavaQuestControllerUI.PageToShow(), pages);
        while (shown.MoveNext())
            yield return shown.Current;
    }
}
