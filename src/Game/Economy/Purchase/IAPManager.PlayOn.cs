/*
 * FindOwedPlayOn picks a record at the start and after each completed order, and UpdatePlayOn
 * moves it on every frame. StartPlayOn puts it in ActivePlayOn, later frames wait for the shuffle,
 * and ClearPlayOn then saves the debt as settled. A record whose board is no longer the current
 * one is cleared without a play-on.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Runs the play-on that a purchase owes. It stays owed, also across restarts, until its shuffle has ended.</summary>
partial class IAPManager
{
    NativePurchaseRecord? owedPlayOn;
    double nextPlayOnTime;

    static bool IsShuffling => ShuffleController.Instance is { IsShuffling: true };

    static bool CanStartPlayOn =>
        NoMoreMovesController.noMoreMovesPanelOpened
        && GameStateManager.Instance?.CheckGameState(GameStates.LEVEL_FAIL) == true
        && !(IsPresentingResult || IsShuffling || Session.IsPaused)
        && Store.OpenOrders.Count == 0;

    void FindOwedPlayOn() => owedPlayOn = Journal.Find(static record => record is { Applied: true, PendingPlayOn: true });

    void UpdatePlayOn()
    {
        if (owedPlayOn is not { } record || !SaveLoadController.IsGameDataReady)
            return;

        if (NativePurchasePersistence.ActivePlayOn is not null)
        {
            if (!IsShuffling)
                ClearPlayOn(record);
        }
        else if (!PurchaseContext.IsOnBoardOf(record))
        {
            ClearPlayOn(record);
        }
        else if (Time.Real >= nextPlayOnTime && CanStartPlayOn)
        {
            StartPlayOn(record);
        }
    }

    void StartPlayOn(NativePurchaseRecord record)
    {
        nextPlayOnTime = Time.Real + RetrySeconds;
        NativePurchasePersistence.ActivePlayOn = record;
        try
        {
            NoMoreMovesController.Instance?.PlayOnByLifeSaver();
        }
        finally
        {
            // With no shuffle running, also after an exception, the record stays owed and is tried
            // again after a second.
            if (!IsShuffling)
                NativePurchasePersistence.ActivePlayOn = null;
        }
    }

    void ClearPlayOn(NativePurchaseRecord record)
    {
        // Cleared before FindOwedPlayOn, which would otherwise return this record again.
        record.PendingPlayOn = false;
        NativePurchasePersistence.ActivePlayOn = null;
        SaveLoadController.Instance!.SaveGameData();
        FindOwedPlayOn();
    }
}
