namespace Engine;

/// <summary>What the host heard since the last frame, in order.</summary>
sealed class InputQueue
{
    readonly Queue<InputEvent> waiting = new();

    public void Add(InputEvent input) => waiting.Enqueue(input);

    public bool TryTake(out InputEvent input) => waiting.TryDequeue(out input);
}
