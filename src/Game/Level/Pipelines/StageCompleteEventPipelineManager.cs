namespace Quenmarsh.Vellacor.Endless;

/// <summary>What happens, one after another, when a level is complete.</summary>
public sealed class StageCompleteEventPipelineManager : StageEventPipeline
{
    public static StageCompleteEventPipelineManager? Instance => The<StageCompleteEventPipelineManager>();

    protected override GameStates State => GameStates.LEVEL_COMPLETE;
}
