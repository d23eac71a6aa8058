/*
 * Writes a well-filled save as JSON, reads it back and writes it again; equal texts show that the
 * records survive, without needing an equality of their own. Nested records, lists and a date are
 * added first, so that they take part.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Save;

public class SaveAsJsonTests
{
    [Fact]
    public void Every_record_of_a_save_survives_a_json_round_trip()
    {
        using var game = new PlayingPlayer();
        var save = SavedPlayer.Create();
        save.DDAData.chapterPerfById[3] = new(3);
        save.DDAData.chapterPerfById[3].RegisterLevelScoreFail(40);
        save.preferedAudios[AudioEnum.Merge] = 2;
        save.EventRewardReview = [new() { CatalogKeys = new() { WinGiftLevels = [1, 2] } }];
        save.NativePurchases = [new() { ProductId = "noads" }];
        save.IAPPlayerWithDateTimeDataList = [new() { price = 1.99f, PurchaseDateTime = new(2026, 3, 9, 8, 0, 0, DateTimeKind.Utc) }];

        var text = Json.Write(save);

        Assert.Equal(text, Json.Write(Json.Read<GameData>(text)));
    }
}
