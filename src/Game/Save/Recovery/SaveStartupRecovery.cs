/*
 * Drives the retries after a failed start-up. Show passes the failed controller to a single
 * component that survives scene loads, and Recover starts one sequence for it that prepares the
 * recovery and reloads the scene. When the reloads are used up or the preparation fails, the
 * restart screen takes over. Once game data is ready, EachFrame requests any needed cloud read and
 * removes the component.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reloads the scene after a failed start-up, at most twice. Lives until a save is ready.</summary>
public sealed class SaveStartupRecovery : Component
{
    const int MaxReloads = 2;

    SaveLoadController? owner;
    CloudLoadingOverlay? cover;
    int reloadCount;
    bool needsCloudRead;

    /// <summary>Called every frame while a controller's start-up is in a failed state.</summary>
    public static void Show(SaveLoadController controller)
    {
        if (controller.RequiresApplicationRestart)
            NativePurchaseRecovery.Show();
        else
            (The<SaveStartupRecovery>() ?? Add()).Recover(controller);
    }

    protected override void EachFrame()
    {
        if (!SaveLoadController.IsGameDataReady)
            return;

        if (needsCloudRead)
            CloudRestoreRuntime.RestartForLocalRecovery();

        Object.Destroy();
    }

    protected override void WhenDestroyed() => cover?.Close();

    static SaveStartupRecovery Add()
    {
        var recovery = new SceneObject("Automatic save recovery").Add<SaveStartupRecovery>();
        recovery.Object.Survive();
        return recovery;
    }

    void Recover(SaveLoadController controller)
    {
        // Show runs every frame, so without this check each frame would start another sequence for
        // the same controller.
        if (owner == controller)
            return;

        owner = controller;
        cover ??= CloudLoadingOverlay.Create();
        StartSequence(RecoverAndReload(controller));
    }

    IEnumerator<Wait> RecoverAndReload(SaveLoadController controller)
    {
        // Let the overlay be drawn before the load blocks the frame.
        yield return Wait.NextFrame;
        // The count is tested first, so a third failed controller goes to the restart screen
        // without another preparation.
        if (reloadCount < MaxReloads && IsPrepared(controller))
        {
            reloadCount++;
            // Accumulates over the reloads: a later controller that needs no cloud read must not
            // cancel an earlier request.
            needsCloudRead |= controller.RecoveryNeedsCloudRead;
            Scenes.Load(controller.Object.Scene.Index);
        }
        else
        {
            cover?.Close();
            NativePurchaseRecovery.Show();
        }
    }

    static bool IsPrepared(SaveLoadController controller)
    {
        try
        {
            return controller.PrepareAutomaticRecovery();
        }
        catch (Exception error)
        {
            Log.Error("[SaveRecovery] Automatic local reload could not finish", error);
            return false;
        }
    }
}
