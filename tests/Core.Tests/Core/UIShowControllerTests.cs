/*
 * Checks the order in which UIShowController presents queued panels: priority, game state,
 * validation, blockers and immediate showing. Panels made by New write their name to the shared
 * list when shown, so a test compares that list with the expected order. A test closes a panel by
 * deactivating its object; Panel.WhenInactive then takes it off the queue and raises the Closed
 * event that lets the next one appear.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Core;

public sealed class UIShowControllerTests : IDisposable
{
    readonly HeadlessGame game = Stage.Play(static scene =>
    {
        scene.Add<GameEventManager>();
        scene.Add<SaveLoadController>();
        scene.Add<GameStateManager>();
        scene.Add<UIShowController>();
    });

    readonly List<string> shown = [];

    /// <summary>
    /// The game field is built before this body runs, so the controller exists here. The scene has
    /// no loading flow, so startup preparation is completed by hand.
    /// </summary>
    public UIShowControllerTests() => SaveLoadController.Instance!.CompleteStartupPreparation();

    static UIShowController Queue => UIShowController.Instance!;

    public void Dispose() => game.Dispose();

    Panel New(string name) => new SceneObject(name).Add<Panel>(panel => panel.Shown = () => shown.Add(name));

    [Fact]
    public void Panels_show_one_at_a_time_by_priority_then_queue_order()
    {
        var first = New("first");
        Queue.AddOffer(first, 99);
        // ToList matters: a lazy query would create new panels on every enumeration, and the ones
        // closed below would not be the queued ones.
        var others = new[] { ("c", 30), ("a", 20), ("b", 20) }.Select(each => (Panel: New(each.Item1), each.Item2)).ToList();
        others.ForEach(each => Queue.AddOffer(each.Panel, each.Item2));
        Assert.Equal(["first"], shown);

        first.Object.SetActive(false);
        // Index 1 is "a" and 2 is "b". They share priority 20, so the earlier added one opens
        // first, and "c" with 30 comes last.
        others[1].Panel.Object.SetActive(false);
        others[2].Panel.Object.SetActive(false);
        Assert.Equal(["first", "a", "b", "c"], shown);
    }

    [Fact]
    public void Unrestricted_panels_come_before_state_restricted_ones()
    {
        var open = New("open");
        Queue.AddOffer(open, 1);
        Queue.AddOffer(New("playing"), -1, false, GameStates.PLAYING);
        Queue.AddOffer(New("late"), 900);
        GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
        // The state already is PLAYING, yet "late" with 900 wins over the restricted panel with
        // -1: the restriction is compared before the priority.
        open.Object.SetActive(false);
        Assert.Equal(["open", "late"], shown);
    }

    [Fact]
    public void A_restricted_panel_waits_for_its_state()
    {
        Queue.AddOffer(New("fail"), 1, false, GameStates.LEVEL_FAIL);
        Assert.Empty(shown);
        GameStateManager.Instance!.ChangeState(GameStates.LEVEL_FAIL);
        Assert.Equal(["fail"], shown);
    }

    [Fact]
    public void A_panel_that_fails_validation_is_dropped_and_the_next_is_shown()
    {
        var open = New("open");
        Queue.AddOffer(open, 1);
        var dropped = 0;
        var invalid = New("invalid");
        Queue.AddOfferWithValidation(invalid, 2, () => false, () => dropped++);
        Queue.AddOffer(New("next"), 3);
        // Closing moves on to "invalid", whose check returns false. Its drop callback runs once
        // and "next" opens within the same call.
        open.Object.SetActive(false);
        Assert.Equal(["open", "next"], shown);
        Assert.Equal(1, dropped);
        Assert.False(Queue.IsInQueue(invalid));
    }

    [Fact]
    public void A_blocker_holds_panels_back_and_show_now_skips_the_queue()
    {
        var blocker = new SceneObject("no internet");
        Queue.RegisterOfferPresentationBlocker(blocker);
        Queue.AddOffer(New("waiting"), 5);
        // A blocker counts as showing UI even though no panel is open.
        Assert.True(Queue.IsShowingUI);
        Assert.Empty(shown);

        Queue.UnregisterOfferPresentationBlocker(blocker);
        Queue.TryShowNextOfferIfIdle();
        var urgent = New("urgent");
        // "waiting" is still open and its 5 ranks before 50, so only showNow explains why "urgent"
        // appears at once.
        Queue.AddOffer(urgent, 50, showNow: true);
        Assert.Equal(["waiting", "urgent"], shown);
        Assert.Same(urgent, Queue.GetCurrentShowingUI());
    }

    sealed class Panel : Component, IUIShowItem
    {
        public Action Shown = null!;

        public int Priority => 0;

        public Action? OnShowAction { get; set; }

        public Action? OnRemoveAction { get; set; }

        public void SetPriority(int value) { }

        public void ShowOffer()
        {
            Object.SetActive(true);
            Shown();
        }

        public void RemoveOffer() => Queue.RemoveOffer(this);

        public bool GetIsFullScreen() => false;

        protected override void BuildLook() => Object.SetActive(false);

        protected override void WhenInactive()
        {
            // Without an event manager there is nobody to tell, so the panel skips its cleanup.
            if (GameEventManager.Instance is not { } bus)
                return;

            RemoveOffer();
            bus.Raise(new UIActivationEventParameters(nameof(Panel), UIActivation.Closed, false), EventTypes.UI_ACTIVATION);
        }
    }
}
