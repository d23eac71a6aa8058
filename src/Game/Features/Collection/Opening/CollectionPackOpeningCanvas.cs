using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Collection.CollectionAnalyticsController;

namespace Quenmarsh.Collection;

/// <summary>The screen that reveals packs one after another. A pack's cards are saved before anything of it shows.</summary>
public sealed partial class CollectionPackOpeningCanvas : QueuedPanel
{
    CollectionPackOpeningPayload? payload;

    /// <summary>The shown pack's place in the sequence.</summary>
    int packIndex;

    public static CollectionPackOpeningCanvas? Instance => The<CollectionPackOpeningCanvas>();

    public override bool IsFullScreen => true;

    public CollectionPackOpeningPayload? CurrentPayload => payload;

    public CollectionPackData? CurrentData => packIndex == 0 ? payload?.PackData : payload?.RemainingPacks.ElementAtOrDefault(packIndex - 1);

    public void PrepareData(CollectionPackOpeningPayload request) => (payload, packIndex) = (request, 0);

    public override void ShowOffer()
    {
        // The popup queue shows the screen again after another popup was put over it.
        if (Object.ActiveSelf)
            return;

        ChangeActivation(true);
        OnShowAction?.Invoke();
        OpenPackOrFinish();
    }

    protected override void WhenActive()
    {
        this.Listen<List<CardDropResult>>(CollectionEventTypes.PACK_OPENED, OnPackResultsReceived);
        base.WhenActive();
    }

    protected override void OnClosed()
    {
        var closed = payload;
        payload = null;
        try
        {
            ReleaseCards();
            base.OnClosed();
        }
        finally
        {
            // When the scene goes, the packs that are left stay in their owners' stores.
            if (closed is not null && !Object.ActiveSelf)
            {
                var onClosed = closed.OnPackOpeningSequenceFullyClosed;
                closed.OnPackOpeningSequenceFullyClosed = null;
                onClosed?.Invoke();
            }
        }
    }

    void CompleteSteps()
    {
        packIndex++;
        OpenPackOrFinish();
    }

    /// <summary>Skips packs that are delivered already. A pack that can't be opened ends the sequence; its owner offers it again.</summary>
    void OpenPackOrFinish()
    {
        for (; CurrentData is { } pack; packIndex++)
        {
            var result = Open(pack, payload!);
            if (result == CollectionPackOpenResult.Unavailable)
                break;

            if (result == CollectionPackOpenResult.Opened)
            {
                PlayStep1StartAnimation(pack, isNextPack: packIndex > 0);
                Report(pack, payload!);
                return;
            }
        }

        HandleFinalRewards();
        ChangeActivation(false);
    }

    CollectionPackOpenResult Open(CollectionPackData pack, CollectionPackOpeningPayload request)
    {
        var drops = CollectionDropManager.Instance!;
        if (string.IsNullOrEmpty(request.RacePackDeliveryId))
            return drops.TryOpenPack(pack, request.OnPackPersisted, request.PackDeliveryIds?.ElementAtOrDefault(packIndex));

        if (drops.OpenRacePackOnce(pack, request.RacePackDeliveryId, request.OnPackPersisted))
            return CollectionPackOpenResult.Opened;

        CustomLogger.Log(
            $"Race pack delivery {request.RacePackDeliveryId} could not be applied; it will be retried from the saved reward queue.",
            CustomLogger.Color.Yellow);
        return CollectionPackOpenResult.Unavailable;
    }

    void Report(CollectionPackData pack, CollectionPackOpeningPayload request)
    {
        if (packIndex == 0)
            CollectionRewardGrantHelper.ReportEarned(new MProduct(ItemType.collection_pack, pack.itemName, pack.cardCount));

        Send(CollectionEventStatus.CardPackReceived, pack.itemName.ToString(), request.Source);
    }

    void HandleFinalRewards()
    {
        if (payload is { IsWelcomePack: true })
            CollectionUIManager.Instance?.OnTutorialAction();
        else if (payload?.ChestRewards is { } rewards)
            CollectionBonusChest.GrantItems(rewards);
    }
}
