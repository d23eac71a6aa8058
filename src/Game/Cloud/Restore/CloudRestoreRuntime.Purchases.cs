/*
 * Holds purchase work back through one shared pause task, which PausePurchases starts or joins.
 * TryResumePurchases ends it once resumesPurchases is set and the task has completed; until then
 * the flags stay, so a later call can try again.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>No purchase may be delivered while the progress is replaced.</summary>
public sealed partial class CloudRestoreRuntime
{
    /// <summary>Kept until the purchases go on.</summary>
    Task? purchasePause;

    bool isPurchaseWorkPaused;
    /// <summary>
    /// Stops further tries. Only a new pause clears it, and none starts while purchasePause is
    /// still set, so it lasts until the restart.
    /// </summary>
    bool hasResumeFailed;

    /// <summary>The purchases go on as soon as the game is loaded.</summary>
    bool resumesPurchases;

    bool HasPurchasePause => isPurchaseWorkPaused || purchasePause is not null;

    async Task PausePurchases(CancellationToken cancellation)
    {
        resumesPurchases = false;
        if (purchasePause is null)
            (hasResumeFailed, purchasePause) = (false, IAPManager.PauseForCloudRestoreAsync());

        try
        {
            // A timeout or cancellation ends only this wait. The task stays in purchasePause, and
            // the next call joins it.
            await purchasePause.WaitAsync(drainLimit, Time.Provider, cancellation);
        }
        catch (TimeoutException) when (!purchasePause.IsCompleted)
        {
            throw new TimeoutException("Purchase work is still draining; local gameplay can continue.");
        }

        cancellation.ThrowIfCancellationRequested();
        isPurchaseWorkPaused = true;
    }

    void TryResumePurchases()
    {
        if (!resumesPurchases)
            return;

        // A pause that failed counts as completed too, and is resumed like any other.
        if (!hasResumeFailed && purchasePause is { IsCompleted: true })
        {
            try
            {
                IAPManager.ResumeAfterCloudRestore();
                purchasePause = null;
            }
            catch (Exception error)
            {
                hasResumeFailed = true;
                LogDeferral($"Purchase resume deferred until restart: {error.GetType().Name}");
            }
        }

        if (purchasePause is null)
            resumesPurchases = isPurchaseWorkPaused = false;
    }
}
