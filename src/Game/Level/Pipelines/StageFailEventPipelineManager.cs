namespace Quenmarsh.Vellacor.Endless;

/// <summary>What happens, one after another, when the player is stuck.</summary>
public sealed class StageFailEventPipelineManager : StageEventPipeline
{
    const float BeforeStart = 1.25f;

    public static StageFailEventPipelineManager? Instance => The<StageFailEventPipelineManager>();

    protected override GameStates State => GameStates.LEVEL_FAIL;

    public override void StartQueues() => Tweens.Later(this, BeforeStart, base.StartQueues).Unscaled();
}
