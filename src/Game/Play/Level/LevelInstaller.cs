/*
 * Fills the level scene with its controllers and then its panels. LevelManager finds
 * GamePlayManager through Instance and skips building the table when that is null, so a controller
 * left out here can go unnoticed until a level starts.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the level flow and its panels to the level scene.</summary>
public static class LevelInstaller
{
    public static void Install(Scene scene)
    {
        scene.Add<LevelManager>();
        scene.Add<NoMoreMovesController>();
        scene.Add<TargetController>();
        scene.Add<GamePlayManager>();
        scene.Add<RestartController>();
        scene.Add<LevelUpPointsController>();
        scene.Add<StageCompleteEventPipelineManager>();
        scene.Add<StageFailEventPipelineManager>();

        scene.AddPanel<RestartUIController>();
        scene.AddPanel<CheckpointPrePanel>();
        scene.AddPanel<CheckPointPanel>();
        scene.AddPanel<TableEndRewardPanel>();
        scene.AddPanel<NoMoreMovesPanel>();
    }
}
