/*
 * Checks the gold counter of ResourcePanelUI: how its number runs to a new value and when its own
 * pill appears over other panels. The scene holds the event and state managers, the bar and a
 * separate pill on a page, which ShowMoneyOn connects to the bar.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Economy;

public sealed class ResourcePanelTests : IDisposable
{
    readonly HeadlessGame game = Stage.Play(static scene =>
    {
        scene.Add<GameEventManager>();
        scene.Add<GameStateManager>();
        Canvas.Add("Resources").Object.Add<ResourcePanelUI>();
    });

    /// <summary>
    /// Initialised after game, in the order written, because the canvas needs the running game.
    /// </summary>
    readonly ResourcePill onPage = Kit.Resource(Canvas.Add("Page").Object, Icon.Coin);

    static ResourcePanelUI Bar => ResourcePanelUI.Instance!;

    static bool IsAbovePages => Bar.Object.GetInChildren<ResourcePill>()!.Object.IsActive;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_new_count_continues_from_the_displayed_value()
    {
        Bar.ShowMoneyOn(onPage);
        Bar.SetMoneyText(199.5f);
        Assert.Equal("200", onPage.Text);

        Bar.SetMoneyTextWithAnimation(500, 1);
        game.Advance(0.5f);
        // Halfway from 199.5 to 500 the counter shows about 350. The new run must start there, not
        // jump to 500 or back to 200.
        Bar.SetMoneyTextWithAnimation(800, 1);
        game.Frame();
        Assert.InRange(onPage.Value, 345, 365);
        game.Advance(1);
        Assert.Equal("800", onPage.Text);
    }

    [Fact]
    public void The_balance_is_shown_above_covering_panels()
    {
        var above = new List<bool>();
        // The full-screen shop hides the pill although the booster panel is still open beneath it,
        // and closing the shop brings it back.
        foreach (var happening in new[]
        {
            EventTypes.BUYBOOSTERCANVAS_OPENED, EventTypes.SHOP_FULLSCREEN_OPENED, EventTypes.SHOP_FULLSCREEN_CLOSED,
            EventTypes.BUYBOOSTERCANVAS_CLOSED, EventTypes.RESTART_UI_OPENED, EventTypes.RESTART_UI_CLOSED,
        })
        {
            GameEventManager.Instance!.Raise(null, happening);
            above.Add(IsAbovePages);
        }

        Assert.Equal([true, false, true, false, true, false], above);
    }
}
