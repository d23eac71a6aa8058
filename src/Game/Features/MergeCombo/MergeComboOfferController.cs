/*
 * Leads from a won level to a running combo rush. A level-up that passes CanOffer starts a short
 * delay, after which a turn on the home page is requested; that turn shows the offer. BeginCycle
 * stores the new cycle and AnnounceStart then tells the rest of the program, in this order,
 * because AnnounceStart clears the flag by which BeginCycle picks the timer. A second turn shows
 * the rules for a cycle that runs while they are still unknown. The developer panel enters the
 * same path with a delay of 0 and skips most conditions.
 */
using LiveOpCalendar;
using Quenmarsh.Vellacor.Endless.CloudSave;
using static Quenmarsh.Vellacor.Endless.MergeComboSaveLoadController;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Offers the event after a won level, and starts its cycle when the offer shows.</summary>
public sealed class MergeComboOfferController : Component
{
    /// <summary>
    /// CanOffer wants this many hours left in the calendar's current cycle, so that no rush begins
    /// just before its end.
    /// </summary>
    const int MinHoursLeft = 3;
    const float OfferDelaySeconds = 1.2f;

    /// <summary>
    /// Set by Install right after the component is added; the methods that use it rely on that.
    /// </summary>
    HomeTurn offerTurn = null!;
    /// <summary>
    /// Null until the first offer. Together with offerTurn.IsQueued it covers both stretches of
    /// waiting, the delay and the queue.
    /// </summary>
    Tween? offerDelay;
    /// <summary>
    /// Set with each offer and kept until AnnounceStart, since IsStillWanted, BeginCycle and
    /// AnnounceStart all depend on it.
    /// </summary>
    bool useDevelopmentTestTimer;

    public static MergeComboOfferController? Instance => The<MergeComboOfferController>();

    static MergeComboController Combo => MergeComboController.Instance!;

    static bool AreRulesDue => EventOffers.IsOn(LiveOpKey.ComboRush) && Combo.IsRunning
        && MergeComboTimeController.TimeLeft > TimeSpan.Zero && !MergeComboOfferCanvas.AreRulesKnown;

    public static void Install(Scene scene)
    {
        var offers = scene.Add<MergeComboOfferController>();

        offers.offerTurn = HomeTurn.Install(
            scene, "ComboRushOffer", OfferPriorities.ComboRushOfferPriority, forced: true, offers.IsStillWanted, offers.ShowOffer);

        offers.offerTurn.Introduces = LiveOpKey.ComboRush;
        offers.offerTurn.CanWait = static () => true;

        // The offer itself begins the event, so whoever closes the program on it is told the rules at the next start.
        HomeTurn.Install(
            scene, "ComboRushRules", OfferPriorities.ComboRushOfferPriority, forced: true, static () => AreRulesDue, offers.ShowRules).RequestsOnArrival = true;
    }

    /// <summary>For the developer panel: a cycle with a timer of its own.</summary>
    public void ForceOfferMergeComboStart()
    {
        if (offerDelay is { IsAlive: true } || offerTurn.IsQueued)
            DeveloperLog.Skipped("ComboRush force offer skipped. Offer is already waiting.");
        else if (!Combo.MergeComboRemoteEnabled)
            DeveloperLog.Skipped("ComboRush force offer skipped. MergeComboController is not enabled.");
        else if (Combo.MergeComboExistAndActive())
            DeveloperLog.Skipped("ComboRush force offer skipped. MergeCombo is already active.");
        else
            OfferMergeComboStart(0, useDevelopmentTestTimer: true);
    }

    public void OfferMergeComboStart(float delay, bool useDevelopmentTestTimer)
    {
        this.useDevelopmentTestTimer = useDevelopmentTestTimer;
        offerDelay = Tweens.Later(this, delay, () => offerTurn.Request());
    }

    /// <summary>Called as the offer shows. All of it is stored at once, so that closing the program can't leave half a cycle.</summary>
    public void BeginCycle()
    {
        // The old cycle's data is reset before the timer, racers and state of the new one are
        // written; a later reset could wipe them.
        IncreaseOfferCount();
        ResetForNewOffer();
        if (useDevelopmentTestTimer)
            MergeComboTimeController.Instance!.ResetTimerForDevelopmentTestSession();
        else
            MergeComboTimeController.Instance!.ResetTimer();

        MergeComboRaceController.Instance!.CreateRacers();
        // Reads the end that the timer reset above has stored. Without one, Value would throw.
        MergeComboPushNotificationController.ScheduleAll(MergeComboTargetTimer!.Value);
        // From here CanOffer refuses, as it wants 0.
        MergeComboOffered = 1;
        MergeComboStateController.Instance!.State = MergeComboStates.STARTED;
        // Flushed before the event is raised, so that listeners meet a cycle that is already
        // stored.
        Flush();
        EventTypesMergeCombo.MergeComboOfferPanelOpened.Raise(new MergeComboOfferParameters(OfferCount));
    }

    /// <summary>Called however the offer was closed.</summary>
    public void AnnounceStart()
    {
        EventTypesMergeCombo.MergeComboActivated.Raise();
        // Only a forced cycle sends parameters; an ordinary start is raised with null.
        EventTypesMergeCombo.MergeComboStarted.Raise(useDevelopmentTestTimer ? new MergeComboStartedParameters(UseDevelopmentTestTimer: true) : null);
        // Cleared after its last use, so that the flag of a forced offer doesn't outlive its
        // start.
        useDevelopmentTestTimer = false;
        CloudBackupRuntime.RequestLiveOpsBackup();
    }

    protected override void WhenActive()
    {
        if (MergeComboController.Setup.Enable)
            this.Listen<LevelUpEParams>(EventTypes.LEVEL_UP, OnLevelUp);
    }

    /// <summary>
    /// Refuses while the result of an earlier cycle is still due. If the calendar has no current
    /// cycle, the comparison with true makes the answer no.
    /// </summary>
    static bool CanOffer() =>
        Combo.MergeComboRemoteEnabled && GetSetPlayerDataValues.GetCheckPointRealStage() >= MergeComboController.MergeComboActivationLevel
        && MergeComboOffered == 0 && !MergeComboRewardController.Instance!.IsResultDue && MergeComboTimeController.Instance!.Runs.CanBegin
        && Cycle.Current(LiveOpKey.ComboRush)?.HasLeft(MinHoursLeft) == true;

    /// <summary>
    /// Asked by the home turn, as things may have changed since the request. A forced offer needs
    /// only the switch and no active cycle; the level, the hours left and a due result don't count
    /// for it.
    /// </summary>
    bool IsStillWanted() => EventOffers.IsOn(LiveOpKey.ComboRush)
        && (useDevelopmentTestTimer ? !Combo.MergeComboExistAndActive() : CanOffer());

    void OnLevelUp(LevelUpEParams step)
    {
        // Another level-up during the delay or in the queue would otherwise start a second delay
        // and overwrite the flag of a forced offer.
        if (offerDelay is { IsAlive: true } || offerTurn.IsQueued)
            return;

        Log.Info("ComboRush OfferController OnLevelUp");
        if (step.IsRealCheckPoint && CanOffer())
            OfferMergeComboStart(OfferDelaySeconds, useDevelopmentTestTimer: false);
    }

    /// <summary>The first time, a hint at the home bar follows. It doesn't keep the player from going on.</summary>
    IEnumerator<Wait> ShowOffer()
    {
        // Yielding waits for the popup to end. The hint below is started without a yield, so this
        // turn ends while the hint still plays.
        yield return StartSequence(HomeTurn.Popup(MergeComboOfferCanvas.Instance));
        StartSequence(MergeComboTutorialOnHomepage.Play());
    }

    IEnumerator<Wait> ShowRules()
    {
        MergeComboOfferCanvas.ShowRules(AnnounceStart);
        // The hint must not start under the open popup.
        yield return Wait.Until(static () => !HomeTurn.IsOpen<InfoPopup>());
        StartSequence(MergeComboTutorialOnHomepage.Play());
    }
}
