using Quenmarsh.PoolingSystem;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>The table and everything that plays on it.</summary>
public static class LevelScene
{
    const int BehindTable = -100;

    public static void Build(Scene scene)
    {
        // Tools open the scene without a splash screen before it.
        GlobalVariables.RemoteConfigRecord ??= RemoteConfigController.Load();

        scene.Add<GameEventManager>();
        scene.Add<GameEventManagerHack>();
        scene.Add<AudioEventManager>();

        scene.Add<SaveLoadController>();
        scene.Add<GameStateManager>();
        scene.Add<PoolingManager>().WithVudos();
        scene.Add<MoneyManager>();
        scene.Add<UIShowController>();
        scene.Add<LevelManager>();
        scene.Add<TutorialController>();

        scene.Add<MainEconomyController>();
        scene.Add<HeartController>();

        scene.Add<TableManager>();
        scene.Add<SpawnManager>();
        scene.Add<TransferController>();
        scene.Add<DealController>();
        scene.Add<MergeController>();
        scene.Add<BonusMergeController>();
        scene.Add<ControlAndCheckManager>();
        scene.Add<InputManager>();
        scene.Add<GamePlayManager>();

        scene.Add<Camera>();
        Picture.Add(Canvas.Add("Backdrop", BehindTable), new BackdropArt(Screen.Width, Screen.Height)).CatchesTouches = false;
        Canvas.Add("Page").Object.Add<GamePlayUIController>();
    }
}
