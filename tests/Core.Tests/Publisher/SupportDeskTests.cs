/*
 * Checks the player details sent to the support desk and the flag that marks its page as open,
 * using a prepared save in a running level.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Publisher;

public sealed class SupportDeskTests
{
    [Fact]
    public void The_help_page_opens_with_the_players_details_and_is_active_until_closed()
    {
        using var game = Stage.PlayLevel(new PreparedSave(3));
        game.Advance(1);
        // The purchases lie half a day on either side of the 30-day limit, so only 4.99 counts for
        // 30 days and both for 60. The period totals are rounded to whole numbers, the lifetime
        // total is not.
        GlobalVariables.GameData.IAPPlayerWithDateTimeDataList =
        [
            new() { price = 4.99f, PurchaseDateTime = Time.UtcNow.AddDays(-29.5) },
            new() { price = 10, PurchaseDateTime = Time.UtcNow.AddDays(-30.5) },
        ];
        var fields = SupportDeskManager.BuildCustomFields();
        Assert.Equal(("14.99", "5", "15"), (fields["player_ltv"]["value"], fields["player_30d"]["value"], fields["player_60d"]["value"]));
        Assert.Equal(GlobalVariables.AttributionId, fields["player_id"]["value"]);

        SupportDeskManager.Instance!.ShowFAQs();
        game.Advance(3);
        Assert.True(GlobalVariables.IsSupportDeskActive && InfoPopup.Instance!.Object.IsActive);
        InfoPopup.Instance!.BackPressed();
        Assert.False(GlobalVariables.IsSupportDeskActive);
    }
}
