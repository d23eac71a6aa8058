using Quenmarsh.Vellacor.Endless;
using Services;

namespace Game.Tests;

/// <summary>Reads what a game reports from the analytics log: <c>var sent = new SentEvents(game); ...; sent.Named("Merge_ES")</c>.</summary>
public sealed class SentEvents
{
    readonly HeadlessGame game;
    int skipped;

    /// <summary>Waits for the analytics queue to open. Events sent until then are skipped, unless asked for.</summary>
    public SentEvents(HeadlessGame game, bool fromStart = false)
    {
        this.game = game;
        if (!fromStart)
            Clear();
    }

    /// <summary>Lets the queue drain, and returns the events of all services since the last <see cref="Clear"/>.</summary>
    public List<AnalyticsRecord> All()
    {
        Assert.True(
            game.AdvanceUntil(static () => EventQueue.Instance?.CanDispatchImmediately(EventQueue.EventToolTypes.telemetry) == true),
            "The analytics queue never opened.");
        EventQueue.Instance!.CheckEvents();
        return AnalyticsLog.Current.Read()[skipped..];
    }

    /// <param name="type">The required "Type" parameter; any if not given.</param>
    public List<AnalyticsRecord> Named(string eventName, string? type = null) =>
        All().FindAll(sent => sent.Event == eventName && (type is null || sent["Type"] == type));

    /// <summary>The parameters of each event with this name: values are separated by spaces, events by " | ", and "-" is a missing one.</summary>
    public string Values(string eventName, params string[] parameters) =>
        string.Join(" | ", Named(eventName).Select(sent => string.Join(' ', parameters.Select(name => sent[name] ?? "-"))));

    public void Clear() => skipped += All().Count;
}
