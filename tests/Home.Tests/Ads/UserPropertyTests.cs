/*
 * Checks that analytics about the player survive a reload of the scene: one event must not be sent
 * twice in a run, and a purchase must still publish its segment.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Ads;

public sealed class UserPropertyTests
{
    [Fact]
    public void Who_am_i_is_reported_once_per_run()
    {
        using var level = new PlayedLevel();
        // Events from the game's start are included, so one sent before the reload counts as well.
        var sent = new SentEvents(level.Game, fromStart: true);
        Scenes.Reload();
        level.Advance(3);
        Assert.Single(sent.Named("WhoAmI_ES"));
    }

    [Fact]
    public void A_purchase_after_a_scene_reload_publishes_the_spender_segment()
    {
        using var level = new PlayedLevel(new PreparedSave(5));
        Scenes.Reload();
        level.Advance(2);
        var sent = new SentEvents(level.Game);
        level.Buy(IAPProductType.noads);
        Assert.Equal("Minnow", sent.Values("Signals_ES", "SpenderStatus"));
    }
}
