namespace Quenmarsh.Vellacor.Endless;

/// <summary>Loads the scene anew when its save couldn't be started with, twice at most. Lives until a save is ready.</summary>
public sealed class SaveStartupRecovery : Component
{
    const int MaxReloads = 2;

    SaveLoadController? owner;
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
        if (reloadCount == MaxReloads || !controller.PrepareAutomaticRecovery())
        {
            NativePurchaseRecovery.Show();
            return;
        }

        reloadCount++;
        Scenes.Load(controller.Object.Scene.Index);
    }
}
