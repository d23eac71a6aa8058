/*
 * Shows reward boxes on an empty page and checks the credited amount, the flying copies and the
 * timed preview of a closed box.
 */
using VrelStudios.Ruvar.Core.UICommons;
using VrelEconomy = VrelStudios.VrelEconomy;

namespace Game.Tests.Publisher;

public sealed class RewardDisplayTests : IDisposable
{
    readonly HeadlessGame game = Stage.Play();
    readonly SceneObject page = Canvas.Add("Page").Object;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_reward_is_credited_and_at_most_ten_copies_fly_away()
    {
        var box = RewardDisplaySystem.DisplayRewardBox(new() { allRewards = [new("gold", 25)] }, page);
        var closings = 0;
        new ExplosionAnimRewards().GrantRewards([new(box.RenderedRewards[0], box.RewardImages[0])], () => closings++);
        // All 25 gold are credited at once, but the page holds only the box and ten copies, which
        // makes 11 children.
        Assert.Equal((25, 11), (VrelEconomy.GetAmount("gold"), page.Children.Count));

        game.Advance(2);
        Assert.Equal((1, 1), (closings, page.Children.Count));
    }

    [Fact]
    public void A_box_previews_its_content_for_a_moment_after_the_last_tap()
    {
        var box = RewardDisplaySystem.DisplayRewardBox(new() { isBoxed = true, allRewards = [new("gold", 1), new("gem", 2)] }, page);
        game.Tap(box.BoxButton);
        game.Advance(1);
        game.Tap(box.BoxButton);
        game.Advance(1);
        // Two seconds after the first tap the preview is still open, because the second tap
        // started its time again. One more second without a tap closes it.
        Assert.Equal(2, box.Preview.Object.AllInChildren<RewardDisplayBase>(hidden: false).Count);

        game.Advance(1);
        Assert.False(box.Preview.Object.IsActive);
    }
}
