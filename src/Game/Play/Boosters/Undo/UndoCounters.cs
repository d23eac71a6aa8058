namespace Quenmarsh.Vellacor.Endless;

/// <summary>What features count for actions on the board. An action that the player undoes can be done again, so it no longer counts.</summary>
public sealed class UndoCounters : Component
{
    readonly List<(Func<int> Read, Action<int> PutBack)> counters = [];

    public static UndoCounters? Instance => The<UndoCounters>();

    /// <param name="read">Asked before each action.</param>
    /// <param name="putBack">Called with the number from before the action that is undone.</param>
    public static void Add(Scene scene, Func<int> read, Action<int> putBack) => scene.PartOrNew<UndoCounters>().counters.Add((read, putBack));

    public List<int> Read() => counters.ConvertAll(static counter => counter.Read());

    /// <param name="counts">From <see cref="Read"/>.</param>
    public void PutBack(List<int> counts)
    {
        foreach (var (counter, count) in counters.Zip(counts))
            counter.PutBack(count);
    }
}
