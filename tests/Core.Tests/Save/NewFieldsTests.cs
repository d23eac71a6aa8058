/*
 * Checks how CheckNewFields fills in fields that a stored save lacks. SavedByAnOlderVersion writes
 * a save, takes the named fields out of the bytes and reads the rest, which leaves those fields at
 * their default. The last test takes the same path through a whole start of the game, on a file
 * left by OlderPlayer.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Save;

public class NewFieldsTests
{
    static readonly RecordFormat format = new(typeof(GameData));

    [Fact]
    public void Fields_that_an_older_save_lacks_get_their_first_values_everywhere_in_it()
    {
        var save = SavedPlayer.Create();
        // Stored as zero and not among the dropped fields, so it must still be 0 at the end: a
        // stored zero isn't a missing value.
        save.Player.TimerLevel = 0;
        save.Player.TimerTableLevel = 12;
        save.Board().CurrentTableSlotCount = 9;
        save.Board().Slots[1].SlotOpenPrice = 25;
        save.CheckNewFields();
        // Added after CheckNewFields has run, so this slot alone goes into the file without a
        // field list.
        save.Board().Slots.Add(new SlotVirtual());

        var older = SavedByAnOlderVersion(
            save, "TimerTableLevel", "DrillOfferData", "IAPPlayerDataList", "LavaQuestClaims", "CurrentTableSlotCount", "RentRemainingTimeToClose");
        Assert.Equal((0, 0, null), (older.Player.TimerTableLevel, older.Board().CurrentTableSlotCount, older.IAPPlayerDataList));

        older.CheckNewFields();

        Assert.Empty(older.IAPPlayerDataList);
        // Not every missing field gets a value; this one stays null.
        Assert.Null(older.LavaQuestClaims);
        Assert.Equal(1, older.Player.TimerTableLevel);
        Assert.NotNull(older.Player.DrillOfferData);
        Assert.Equal(15, older.Board().CurrentTableSlotCount);

        // The last slot was saved without a field list, so nothing can be filled in.
        Assert.Equal([60, 60, 0], older.Board().Slots.Select(slot => slot.RentRemainingTimeToClose));

        Assert.Equal((7, 0, 25), (older.Player.CheckPointRealStage, older.Player.TimerLevel, older.Board().Slots[1].SlotOpenPrice));
    }

    [Fact]
    public void A_missing_level_hides_the_ones_behind_it_and_nothing_else()
    {
        var save = SavedPlayer.Create();
        save.CheckNewFields();
        var older = SavedByAnOlderVersion(save, "TimerTableLevel", "CurrentTableSlotCount");
        // The null level at key 0 ends the filling of levels, so the board at key 1 keeps a count
        // of 0 instead of 15, while the player's own field still becomes 1.
        older.Player.SlotVirtuals = new() { [0] = null!, [1] = older.Board() };

        older.CheckNewFields();

        Assert.Equal((0, 1), (older.Board().CurrentTableSlotCount, older.Player.TimerTableLevel));
    }

    [Fact]
    public void The_game_starts_on_the_file_of_an_older_version_and_goes_on_with_what_it_holds()
    {
        using var older = new OlderPlayer();
        older.Leave(static save => (save.LevelNumber, save.Player.TimerLevel, save.Player.DealCount) = (5, 6, 7));
        older.LeaveWithout("IAPPlayerDataList", "LevelNumber", "TimerLevel", "DrillOfferData", "RentRemainingTimeToClose");

        Assert.True(older.Start());

        // The stored 5 and 6 were dropped with their fields, so both start at 1; the 7 was kept in
        // the file.
        Assert.Equal((1, 1, 7), (OlderPlayer.Save.LevelNumber, OlderPlayer.Save.Player.TimerLevel, OlderPlayer.Save.Player.DealCount));
        Assert.Empty(OlderPlayer.Save.IAPPlayerDataList);
        Assert.NotNull(OlderPlayer.Save.Player.DrillOfferData);
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        Assert.Equal(7, older.Read().Player.DealCount);
    }

    /// <summary>Writes the save and reads it back, as if some fields had come later.</summary>
    static GameData SavedByAnOlderVersion(GameData save, params string[] laterFields) => (GameData)format.Read(OlderPlayer.Without(laterFields, format.Write(save)));
}
