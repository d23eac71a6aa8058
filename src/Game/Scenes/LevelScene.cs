using Quenmarsh.PoolingSystem;
using Quenmarsh.Quibb;
using Quenmarsh.Tooltip;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.Timer;
using Quenmarsh.Vellacor.Migration;

namespace Quenmarsh.Vellacor;

/// <summary>The table and everything that plays on it.</summary>
public static class LevelScene
{
    const int BehindTable = -100;
    const int AbovePages = 5;

    public static void Build(Scene scene)
    {
        // Tools open the scene without a splash screen before it.
        GlobalVariables.RemoteConfigRecord ??= RemoteConfigController.Load();

        scene.Add<GameEventManager>();
        scene.Add<GameEventManagerHack>();
        scene.Add<GameEventManagerBooster>();
        scene.Add<AudioEventManager>();
        scene.Add<AudioController>();
        scene.Add<GameEventManagerTooltip>();
        scene.Add<MainPageEventManager>();

        scene.Add<SaveLoadController>();
        scene.Add<GameStateManager>();
        scene.Add<PoolingManager>().WithVudos();
        scene.Add<MoneyManager>();
        scene.Add<UIShowController>();
        scene.Add<DailyUsageSystem>();
        scene.Add<LevelManager>();
        Canvas.Add("Tutorial", AbovePages - 1).Object.Add<TutorialController>();

        scene.Add<QualityController>();
        scene.Add<PushMessagingController>();
        scene.Add<PushNotificationController>();
        scene.Add<IARManager>();

        scene.Add<MainEconomyController>();
        scene.Add<AdsController>();
        scene.Add<RVCapControllerForLevelCompleteReward>();
        scene.Add<RVCapControllerForRevive>();
        scene.Add<HeartController>();

        scene.Add<OpenSlotController>();
        scene.Add<TableManager>();
        scene.Add<SpawnManager>();
        scene.Add<TransferController>();
        scene.Add<DealController>();
        scene.Add<ShuffleController>();
        scene.Add<MergeController>();
        scene.Add<BonusMergeController>();
        scene.Add<ControlAndCheckManager>();
        scene.Add<NoMoreMovesController>();
        scene.Add<InputManager>();
        scene.Add<BoardVudoCounterEventListener>();
        scene.Add<TargetController>();
        scene.Add<GamePlayManager>();
        scene.Add<RestartController>();
        scene.Add<LevelUpPointsController>();
        scene.Add<MainPageController>();
        scene.Add<StageCompleteEventPipelineManager>();
        scene.Add<StageFailEventPipelineManager>();
        scene.Add<MigrationBetweenControls>();
        scene.Add<MigrationHomePageController>();

        AddCameras(scene);
        var backdrop = Picture.Add(Canvas.Add("Backdrop", BehindTable), new BackdropArt(Screen.Width, Screen.Height));
        backdrop.CatchesTouches = false;
        scene.Add<ThemeManager>().Backdrop = backdrop;
        Canvas.Add("Resources").Object.Add<ResourcePanelUI>();
        Canvas.Add("Page").Object.AddChild("Safe area").Add<SafeArea>().Object.Add<GamePlayUIController>();

        scene.Add<PopupActionRecorder>();
        var popups = Canvas.Add("Popups", AbovePages).Object;
        var pages = scene.Add<UIManager>();
        pages.MainMenuCanvas = AddHidden<MainPageUIController>(Canvas.Add("Home page").Object);
        pages.AccordionSettingsCanvas = AddHidden<AccordionSettingsUIController>(popups);
        AddHidden<SettingsUIController>(popups);
        AddHidden<RestartUIController>(popups);
        AddHidden<CheckpointPrePanel>(popups);
        AddHidden<CheckPointPanel>(popups);
        AddHidden<TableEndRewardPanel>(popups);
        AddHidden<NoMoreMovesPanel>(popups);
        AddHidden<MigrationBetweenControlsUIController>(popups);
        AddHidden<MigrationHomePageUIController>(popups);
        AddHidden<MigrationScaledEconomyUIController>(popups);
    }

    /// <summary>A panel that waits until it is opened.</summary>
    static SceneObject AddHidden<T>(SceneObject canvas) where T : Component, new()
    {
        var at = canvas.AddChild(typeof(T).Name);
        at.Transform.Fill();
        at.Add<T>();
        at.SetActive(false);
        return at;
    }

    static void AddCameras(Scene scene)
    {
        var cameras = scene.Add<CameraManager>();
        cameras.TargetCamera = scene.Add<Camera>().Object;
        cameras.TargetCamera.Add<CameraController>();

        cameras.FreeCamera = new SceneObject("Free camera");
        cameras.FreeCamera.SetActive(false);
        cameras.FreeCamera.Add<CameraParentController>();
        var free = cameras.FreeCamera.AddChild("Camera");
        free.Add<Camera>();
        free.Add<CameraFollow>(follow => follow.Target = cameras.FreeCamera);
    }
}
