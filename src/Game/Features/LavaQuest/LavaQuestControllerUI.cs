using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>Chooses the page that fits the quest's state, and opens pages that follow from others.</summary>
public static class LavaQuestControllerUI
{
    static LavaQuestStates State => LavaQuestManagerState.State;

    public static QueuedPanel PageToShow() => State switch
    {
        LavaQuestStates.Finished => LavaQuestCanvasEnd.Instance!,
        LavaQuestStates.Failed => Main(LavaQuestCanvasOfferTypes.LEVELFAIL),
        LavaQuestStates.ShowRewards => LavaQuestCanvasReward.Instance!,
        LavaQuestStates.Completed => Main(LavaQuestCanvasOfferTypes.LEVELCOMPLETE),
        LavaQuestStates.StageComplete or LavaQuestStates.Started when LavaQuestController.PlayersBefore is not null =>
            Main(LavaQuestCanvasOfferTypes.LEVELCOMPLETE),
        LavaQuestStates.StageComplete => LavaQuestCanvasReward.Instance!,
        LavaQuestStates.Started => Main(LavaQuestCanvasOfferTypes.BUTTON),
        _ when LavaQuestControllerTime.CooldownLeft > TimeSpan.Zero => LavaQuestCanvasCountdown.Instance!,
        _ => LavaQuestCanvasOffer.Instance!,
    };

    /// <summary>Opens the page over whatever is open.</summary>
    public static void ShowImmediately(QueuedPanel page) => UIShowController.Instance?.AddOffer(page, page.Priority, showNow: true);

    public static void ShowMainCanvasImmediately(LavaQuestCanvasOfferTypes type) => ShowImmediately(Main(type));

    /// <summary>
    /// Closes a page and opens the next one. The closed page stays in the picture until the next has faded in, so that the home page doesn't
    /// show in between.
    /// </summary>
    public static void GoOn(QueuedPanel from, QueuedPanel next)
    {
        ShowImmediately(next);
        from.ChangeActivation(false);
        if (!next.Object.IsActive)
            return;

        from.Object.ClosingTween?.Kill();
        from.Object.ClosingTween = Tweens.Later(next, LavaQuestPage.FadeSeconds, static () => { }).UntilHidden();
    }

    static LavaQuestCanvasMain Main(LavaQuestCanvasOfferTypes type)
    {
        var page = LavaQuestCanvasMain.Instance!;
        page.OfferType = type;
        return page;
    }
}

/// <summary>Why the main page opens: to look at the run, after a won level, or after a failure.</summary>
public enum LavaQuestCanvasOfferTypes { BUTTON, LEVELCOMPLETE, LEVELFAIL }
