namespace Quenmarsh.Vellacor.Endless;

/// <summary>The queue of actions that run when a level is complete.</summary>
public sealed class StageCompleteEventPipelineManager : StageEventPipeline
{
    public static StageCompleteEventPipelineManager? Instance => The<StageCompleteEventPipelineManager>();

    protected override GameStates State => GameStates.LEVEL_COMPLETE;
}
