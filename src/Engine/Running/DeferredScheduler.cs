namespace Engine;

/// <summary>Runs a task only when it is waited for, on the waiting thread.</summary>
sealed class DeferredScheduler : TaskScheduler
{
    public static readonly DeferredScheduler Instance = new();

    protected override void QueueTask(Task task)
    {
    }

    protected override bool TryExecuteTaskInline(Task task, bool taskWasPreviouslyQueued) => TryExecuteTask(task);

    protected override IEnumerable<Task> GetScheduledTasks() => [];
}
