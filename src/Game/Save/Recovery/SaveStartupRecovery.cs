namespace Quenmarsh.Vellacor.Endless;

/// <summary>Loads the scene anew when its save couldn't be started with, twice at most. Lives until a save is ready.</summary>
public sealed class SaveStartupRecovery : Component
{
    const int MaxReloads = 2;

    SaveLoadController? owner;
    CloudLoadingOverlay? cover;
    int reloadCount;

    /// <summary>Called for a controller as long as its start stands failed.</summary>
    public static void Show(SaveLoadController controller)
    {
        if (controller.RequiresApplicationRestart)
            NativePurchaseRecovery.Show();
        else
            (The<SaveStartupRecovery>() ?? Add()).Recover(controller);
    }

    protected override void EachFrame()
    {
        if (SaveLoadController.IsGameDataReady)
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
        if (owner == controller)
            return;

        owner = controller;
        cover ??= CloudLoadingOverlay.Create();
        StartSequence(RecoverAndReload(controller));
    }

    IEnumerator<Wait> RecoverAndReload(SaveLoadController controller)
    {
        // Loading takes a moment, and the player should see why.
        yield return Wait.NextFrame;
        if (reloadCount < MaxReloads && IsPrepared(controller))
        {
            reloadCount++;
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
