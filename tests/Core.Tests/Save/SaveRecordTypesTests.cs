/*
 * Saves a changed player through one DataManager and loads it through a second one on the same
 * folder, then compares the two in serialized form.
 */
using Quenmarsh.SaveLoadManager;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Save;

public sealed class SaveRecordTypesTests
{
    [Fact]
    public void A_whole_player_comes_back_from_the_save_files()
    {
        using var game = new PlayingPlayer();
        using var book = new Notebook();
        var player = SavedPlayer.Create();
        player.SetPiggyBankBorrowedMoney(5);
        player.DDAData.chapterPerfById[3] = new(3);
        player.preferedAudios[AudioEnum.Merge] = 2;
        player.RaceRewards![0].Interrupted = true;

        new DataManager(book.Folder).Save(player, "GameData", GameDataValidation.ValidateForSave);
        var back = new DataManager(book.Folder).Load<GameData>("GameData", GameDataValidation.ValidateForSave);

        Assert.Equal(SaveRecordTypes.Format.Write(player), SaveRecordTypes.Format.Write(back));
        Assert.Equal(5, back.GetPiggyBankBorrowedMoney());
        // The flag was true when the player was handed to the save, so it must not survive a save
        // and load.
        Assert.False(back.RaceRewards![0].Interrupted);
    }
}
