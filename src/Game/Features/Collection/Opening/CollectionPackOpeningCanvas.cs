/*
 * Runs a sequence of packs from one payload: the first pack, then the remaining ones, then the
 * final rewards and the closed callback. PrepareData must come before the screen is shown, as
 * OnShown starts opening at once. OpenPackOrFinish draws and saves a pack, starts its animation
 * and returns; CompleteSteps calls it again after the claim. The payload field marks a sequence in
 * progress, and both ways of ending clear it before the callback runs.
 */
using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Collection.CollectionAnalyticsController;

namespace Quenmarsh.Collection;

/// <summary>The screen that reveals packs one after another. A pack's cards are saved before anything of it shows.</summary>
public sealed partial class CollectionPackOpeningCanvas : CollectionPanel
{
    CollectionPackOpeningPayload? payload;

    /// <summary>The shown pack's place in the sequence.</summary>
    int packIndex;

    /// <summary>
    /// True just during Open, so OnPackResultsReceived takes only the results of this screen's own
    /// draw.
    /// </summary>
    bool isDrawing;

    public static CollectionPackOpeningCanvas? Instance => The<CollectionPackOpeningCanvas>();

    public CollectionPackOpeningPayload? CurrentPayload => payload;

    /// <summary>
    /// Index 0 is PackData and index n is RemainingPacks[n - 1]. Past the end it is null, which
    /// ends the loop in OpenPackOrFinish: with two remaining packs that happens at index 3.
    /// </summary>
    public CollectionPackData? CurrentData => packIndex == 0 ? payload?.PackData : payload?.RemainingPacks.ElementAtOrDefault(packIndex - 1);

    public void PrepareData(CollectionPackOpeningPayload request) => (payload, packIndex) = (request, 0);

    protected override void OnShown() => OpenPackOrFinish();

    protected override void WhenActive()
    {
        this.Listen<List<CardDropResult>>(CollectionEventTypes.PACK_OPENED, OnPackResultsReceived);
        base.WhenActive();
    }

    protected override void OnClosed()
    {
        ReleaseCards();
        base.OnClosed();

        // Closed from outside. When the whole scene goes instead, the packs that are left stay in their owners' stores.
        if (payload is { } interrupted && !Object.ActiveSelf)
        {
            // Cleared before the callback, which may prepare a new payload that must not be wiped.
            // Finish clears it before hiding the screen, so this branch doesn't notify a second
            // time.
            payload = null;
            NotifyClosed(interrupted);
        }
    }

    static void NotifyClosed(CollectionPackOpeningPayload request)
    {
        var onClosed = request.OnPackOpeningSequenceFullyClosed;
        // Detached before the call, so one request can't be notified twice, even if the callback
        // closes something itself.
        request.OnPackOpeningSequenceFullyClosed = null;
        onClosed?.Invoke();
    }

    static void HandleFinalRewards(CollectionPackOpeningPayload request)
    {
        if (request.IsWelcomePack)
            CollectionUIManager.Instance?.OnTutorialAction();
        else if (request.ChestRewards is { } rewards)
            CollectionBonusChest.GrantItems(rewards);
    }

    void CompleteSteps()
    {
        packIndex++;
        OpenPackOrFinish();
    }

    /// <summary>Skips packs that are delivered already. A pack that can't be opened ends the sequence; its owner offers it again.</summary>
    void OpenPackOrFinish()
    {
        for (; CurrentData is { } data; packIndex++)
        {
            isDrawing = true;
            // The results arrive by event during this call, so activeCards is filled before the
            // animation below reads it.
            var result = Open(data, payload!);
            isDrawing = false;
            if (result == CollectionPackOpenResult.Unavailable)
                break;

            // Returns with the pack on show; the sequence goes on when its claim ends. Any other
            // result except Unavailable moves on to the next pack.
            if (result == CollectionPackOpenResult.Opened)
            {
                PlayStep1StartAnimation(data, isNextPack: packIndex > 0);
                Report(data, payload!);
                return;
            }
        }

        Finish(payload!);
    }

    /// <summary>The closed callback may show this screen again, so it runs last.</summary>
    void Finish(CollectionPackOpeningPayload request)
    {
        payload = null;
        // The screen closes and the owner is told even if granting the rewards throws.
        try
        {
            HandleFinalRewards(request);
        }
        finally
        {
            ChangeActivation(false);
            NotifyClosed(request);
        }
    }

    CollectionPackOpenResult Open(CollectionPackData data, CollectionPackOpeningPayload request)
    {
        var drops = CollectionDropManager.Instance!;
        // PackDeliveryIds runs parallel to the sequence, with entry 0 for PackData; a missing list
        // or entry passes null. Race packs go by their single delivery id instead.
        if (string.IsNullOrEmpty(request.RacePackDeliveryId))
            return drops.TryOpenPack(data, request.OnPackPersisted, request.PackDeliveryIds?.ElementAtOrDefault(packIndex));

        if (drops.OpenRacePackOnce(data, request.RacePackDeliveryId, request.OnPackPersisted))
            return CollectionPackOpenResult.Opened;

        CustomLogger.Log(
            $"Race pack delivery {request.RacePackDeliveryId} could not be applied; it will be retried from the saved reward queue.",
            CustomLogger.Color.Yellow);
        return CollectionPackOpenResult.Unavailable;
    }

    void Report(CollectionPackData data, CollectionPackOpeningPayload request)
    {
        // Only the first pack is reported as earned here, while the received event is sent for
        // every pack opened.
        if (packIndex == 0)
            CollectionRewardGrantHelper.ReportEarned(new MProduct(ItemType.collection_pack, data.itemName, data.cardCount));

        Send(CollectionEventStatus.CardPackReceived, data.itemName.ToString(), request.Source);
    }
}
