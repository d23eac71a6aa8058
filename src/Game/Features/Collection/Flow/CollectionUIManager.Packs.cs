/*
 * Shows card packs one sequence at a time, whether a caller wants them at once or as an action of
 * the main page's pipeline. QueuePackSequence wraps the payload's closed callback and files the
 * sequence, StartNextPackSequence makes the first waiting one active, and PresentPackSequence
 * hands it to the opening screen. When the closed callback runs, CompletePackSequence frees the
 * slot and starts the next. The active sequence is never also in the waiting list, and successive
 * sequences can share one pipeline action.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>The queue of pack sequences: one shows at a time, directly or as a pipeline action.</summary>
partial class CollectionUIManager
{
    readonly List<PackSequence> pendingPackSequences = [];
    PackSequence? activePackSequence;

    /// <summary>A new sequence would start at once.</summary>
    public bool CanAcceptPackSequence =>
        activePackSequence is null && pendingPackSequences.Count == 0 && UIShowController.Instance is { } popups
        && (TheCreated<CollectionPackOpeningCanvas>() is not { } screen || (popups.GetCurrentShowingUI() != screen && !popups.IsInQueue(screen)))
        && Pipeline?.HasAsyncAction(PACK_OPENING_ACTION_ID) == false;

    /// <param name="parameter">A <see cref="CollectionPackOpeningPayload"/> or a bare <see cref="CollectionPackData"/>.</param>
    public void OnPackOpeningDirectly(object? parameter) => QueuePackSequence(ResolvePackOpeningPayload(parameter), inPipeline: false);

    public void OnPackOpeningAction(object? parameter) => QueuePackSequence(ResolvePackOpeningPayload(parameter), inPipeline: true);

    internal void QueuePackSequence(CollectionPackOpeningPayload? payload, bool inPipeline)
    {
        if (payload is null || activePackSequence?.Payload == payload || pendingPackSequences.Exists(waiting => waiting.Payload == payload))
            return;

        // Their owners keep the packs until they are opened, and ask again.
        if (inPipeline && UIShowController.Instance is { IsShowingUI: false } && Pipeline?.TryPutOffPacks() == true)
        {
            // Nothing is shown, but the callback still runs so that a caller waiting for it can go
            // on. It isn't wrapped yet, so the queue stays untouched.
            payload.OnPackOpeningSequenceFullyClosed?.Invoke();
            return;
        }

        var sequence = new PackSequence(payload) { InPipeline = inPipeline };
        WrapClosedCallback(sequence);
        // A direct sequence overtakes one that is active but not yet presented. With P active and
        // Q waiting, a direct D turns the list into P, Q and then D, P, Q, and D starts.
        if (!inPipeline && activePackSequence is not { PresentationRequested: true })
        {
            // Sequences that wait for the pipeline go second: the caller may hold the pipeline until its own packs have closed.
            ReturnActiveToWaiting();
            pendingPackSequences.Insert(0, sequence);
            StartNextPackSequence(keepPipelineAction: false);
            return;
        }

        // Read before the sequence is added, or it would count itself as waiting.
        sequence.WasQueued = activePackSequence is not null || pendingPackSequences.Count > 0;
        pendingPackSequences.Add(sequence);
        StartNextPackSequence(keepPipelineAction: false);
    }

    static CollectionPackOpeningPayload? ResolvePackOpeningPayload(object? parameter) =>
        parameter is CollectionPackData pack ? new() { PackData = pack, Source = "Debug" } : parameter as CollectionPackOpeningPayload;

    void WrapClosedCallback(PackSequence sequence)
    {
        var onClosed = sequence.Payload.OnPackOpeningSequenceFullyClosed;
        sequence.Payload.OnPackOpeningSequenceFullyClosed = () =>
        {
            // The callback runs while the sequence is still active, so packs that it queues can
            // wait behind it. The finally block moves the queue on even if the callback throws.
            try
            {
                onClosed?.Invoke();
            }
            finally
            {
                CompletePackSequence(sequence);
            }
        };
    }

    void StartNextPackSequence(bool keepPipelineAction)
    {
        // A pipeline sequence at the head waits until the player is at home, and holds back those
        // behind it.
        if (activePackSequence is not null || pendingPackSequences is not [var sequence, ..] || (sequence.InPipeline && !GameStateManager.IsAtHome))
            return;

        pendingPackSequences.RemoveAt(0);
        activePackSequence = sequence;
        // A direct sequence that takes over a held action counts as a pipeline one from here, so
        // that its completion can release the action.
        sequence.InPipeline |= keepPipelineAction;
        if (!sequence.InPipeline || keepPipelineAction)
        {
            PresentPackSequence(sequence);
            return;
        }

        var priority = sequence.Payload.MainPagePipelineActionPriorityOverride ?? OfferPriorities.CollectionPackOpeningPriority;
        Pipeline?.AddAsyncActionToQueue(
            new MainPageEventPipelineAction(() => PresentPackSequence(sequence), priority, PACK_OPENING_ACTION_ID, forced: true));
    }

    void PresentPackSequence(PackSequence sequence)
    {
        // An action may run after its sequence went back to waiting or was already presented; such
        // a call must do nothing.
        if (sequence != activePackSequence || sequence.PresentationRequested)
            return;

        sequence.PresentationRequested = true;
        var screen = CollectionPackOpeningCanvas.Instance!;
        screen.PrepareData(sequence.Payload);
        UIShowController.Instance?.AddOffer(screen, screen.Priority, showNow: !sequence.WasQueued);
        if (sequence.WasQueued)
            UIShowController.Instance?.TryShowNextOfferIfIdle();
    }

    void CompletePackSequence(PackSequence sequence)
    {
        // A repeated close must not end the sequence that is active by then.
        if (sequence != activePackSequence)
            return;

        activePackSequence = null;
        // If B waits when pipeline sequence A closes, B is presented under A's action. The action
        // is released once a sequence closes with nothing waiting.
        var keepsAction = sequence.InPipeline && pendingPackSequences.Count > 0 && Pipeline?.HasAsyncAction(PACK_OPENING_ACTION_ID) == true;
        if (sequence.InPipeline && !keepsAction)
            Release(PACK_OPENING_ACTION_ID);

        StartNextPackSequence(keepsAction);
    }

    /// <summary>Takes back a sequence that hasn't been shown. Its callbacks are still awaited.</summary>
    void ReturnActiveToWaiting()
    {
        if (activePackSequence is not { PresentationRequested: false } sequence)
            return;

        activePackSequence = null;
        pendingPackSequences.Insert(0, sequence);
        Release(PACK_OPENING_ACTION_ID);
    }

    /// <summary>Queues a sequence again whose action the pipeline dropped at the start of a level.</summary>
    void ResumeDroppedPackSequence()
    {
        // A missing pipeline gives null and also ends here; only a definite absence of the action
        // counts as dropped.
        if (Pipeline?.HasAsyncAction(PACK_OPENING_ACTION_ID) != false)
            return;

        ReturnActiveToWaiting();
        StartNextPackSequence(keepPipelineAction: false);
    }

    sealed class PackSequence(CollectionPackOpeningPayload payload)
    {
        public CollectionPackOpeningPayload Payload => payload;

        public bool InPipeline { get; set; }

        public bool PresentationRequested { get; set; }

        /// <summary>It was queued behind another sequence, so it shows only when no popup is open.</summary>
        public bool WasQueued { get; set; }
    }
}
