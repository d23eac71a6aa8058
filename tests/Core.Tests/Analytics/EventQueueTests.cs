/*
 * Checks how the event queue orders, holds back, drops and survives analytics sends. A headless
 * scene runs the queue with two companion components, and the queued callbacks add names to one
 * list, so that list shows what went out and in which order. Ordinary events wait until a cohort
 * event has gone out, so tests that need an open queue call Open first.
 */
using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Vellacor.Endless.EventQueue.EventToolTypes;

namespace Game.Tests.Analytics;

public sealed class EventQueueTests : IDisposable
{
    readonly HeadlessGame game = Stage.Play(static scene =>
    {
        scene.Add<EventQueue>();
        scene.Add<EventManager>();
        scene.Add<EventFunctions>();
    });

    readonly List<string> sent = [];

    /// <summary>
    /// Field initializers run before this body, so the scene is already built when the global
    /// record is set; Dispose clears it again.
    /// </summary>
    public EventQueueTests() => GlobalVariables.RemoteConfigRecord = new RemoteConfigData();

    static EventQueue Queue => EventQueue.Instance!;

    public void Dispose()
    {
        game.Dispose();
        GlobalVariables.RemoteConfigRecord = null!;
    }

    [Fact]
    public void Cohorts_go_first_one_per_second_and_hold_everything_else_back()
    {
        Add("event", telemetry);
        game.Advance(3);
        Assert.Empty(sent);

        Queue.AddCohortEvent(() => sent.Add("first"), vrel);
        Queue.AddCohortEvent(() => sent.Add("second"), telemetry);
        // Two cohort events would fit into 2.5 seconds, so the empty list shows that the first one
        // holds back the rest until its tool is initialized.
        game.Advance(2.5f);
        Assert.Empty(sent);
        Assert.False(Queue.CanDispatchImmediately(telemetry));

        Queue.VrelInitialized = true;
        game.Advance(1);
        Assert.Equal(["first"], sent);
        // The ordinary event leaves in the same step as the last cohort event.
        game.Advance(1);
        Assert.Equal(["first", "second", "event"], sent);
    }

    [Theory]
    [InlineData(attribution, 100, 100)]
    [InlineData(attribution, 101, 0)]
    [InlineData(vrel, 250, 250)]
    [InlineData(vrel, 251, 0)]
    public void A_backlog_over_its_limit_is_dropped_whole_and_others_keep_their_order(EventQueue.EventToolTypes type, int waiting, int kept)
    {
        Open();
        for (var i = 0; i < waiting; i++)
            Add("late", type);

        Add("a", telemetry);
        Add("b", telemetry);
        game.Frame();
        Assert.Equal(["a", "b"], sent);

        Queue.AttributionInitialized = Queue.VrelInitialized = true;
        game.Frame();
        Assert.Equal(kept, sent.Count(name => name == "late"));
    }

    [Fact]
    public void A_failing_send_is_logged_once_and_does_not_block_the_queue()
    {
        using var errors = new LoggedErrors();
        Open();
        Queue.AddEvent(static () => throw new InvalidOperationException("broken"), telemetry);
        Queue.AddEvent(() => Add("added while sending", telemetry), telemetry);
        game.Frame();
        Assert.Equal(["added while sending"], sent);

        // A second frame would log a second error if the failed send were still queued.
        game.Frame();
        Assert.Single(errors);
    }

    [Fact]
    public void A_blocked_queue_keeps_only_the_newest_events()
    {
        // Names run from 0 to the limit plus 4, so dropping the five oldest leaves "5" in front.
        for (var i = 0; i < EventQueue.MaxQueuedEvents + 5; i++)
            Add($"{i}", telemetry);

        Open();
        Assert.Equal((EventQueue.MaxQueuedEvents, "5"), (sent.Count, sent[0]));
    }

    void Add(string name, EventQueue.EventToolTypes type) => Queue.AddEvent(() => sent.Add(name), type);

    void Open()
    {
        Queue.AddCohortEvent(static () => { }, telemetry);
        // Slightly more than the one second between cohort sends.
        game.Advance(1.1f);
    }
}
