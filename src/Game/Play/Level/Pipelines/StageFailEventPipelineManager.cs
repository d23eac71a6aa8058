namespace Quenmarsh.Vellacor.Endless;

/// <summary>The queue of actions that run when the player is stuck.</summary>
public sealed class StageFailEventPipelineManager : StageEventPipeline
{
    const float StartDelaySeconds = 1.25f;

    public static StageFailEventPipelineManager? Instance => The<StageFailEventPipelineManager>();

    protected override GameStates State => GameStates.LEVEL_FAIL;

    public override void StartQueues() => Tweens.Later(this, StartDelaySeconds, base.StartQueues).Unscaled();
}
