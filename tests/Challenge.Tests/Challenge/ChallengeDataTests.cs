/*
 * Checks the data behind the challenges: which level definitions are rejected, how unreadable
 * level and save files are handled, and how progress records follow a changed level list. Tests
 * either validate a small definition directly or start a game, change its files or levels and look
 * at the records. Save files are changed while the game runs, and the kill that follows makes it
 * read them again.
 */
using Quenmarsh.Vellacor.Endless;
using static Game.Tests.Challenge.SmallChallenge;

namespace Game.Tests.Challenge;

public sealed class ChallengeDataTests
{
    /// <summary>
    /// Records stand in the order of the level list, and a place without a level has one too.
    /// </summary>
    static List<ChallengeLevelInfo> Records => GlobalVariables.ChallengeGameData.ChallangeLevelData.LevelDatas;

    /// <summary>
    /// Nine coins cannot fill slots of ten, and 6 + 5 = 11 do not fit into one. A target of 3 is
    /// refused when 3s are already on the board. Assert.Single also demands that one error is
    /// reported per definition, not a list of follow-up errors.
    /// </summary>
    [Theory]
    [InlineData("9x1", 0, "don't fill whole slots")]
    [InlineData("6x1 5x2", 0, "more than 10 coins")]
    [InlineData("#10x1", 0, "every lock needs one key")]
    [InlineData("#5x1 @1x1", 2, "must be covered")]
    [InlineData("10x3", 3, "must be higher")]
    [InlineData("", 0, "no coins")]
    public void A_level_that_cannot_be_won_is_rejected(string slot, int target, string error) =>
        Assert.Contains(error, Assert.Single(ChallengeLevelRules.Validate(Create([slot], target: target))));

    /// <summary>
    /// The first text is cut off and fails as JSON. The other two are well-formed, so their null
    /// lists and null slot have to be caught beyond the syntax.
    /// </summary>
    [Theory]
    [InlineData("{ \"UniqueID\": ")]
    [InlineData("{ \"UniqueID\": 1, \"ClearTable\": true, \"SlotInitialValues\": null }")]
    [InlineData("{ \"UniqueID\": 1, \"TargetFeatureActive\": true, \"TargetList\": null, \"SlotInitialValues\": [null] }")]
    public void A_broken_file_is_named_and_the_other_levels_keep_their_places(string text)
    {
        using var level = new PlayedLevel(new PreparedSave(14));
        // Works on a copy of the level files, so that one can be broken while the rest stay as
        // they are.
        var folder = Directory.CreateDirectory(Path.Combine(level.Host.DataFolder, "data", "challenge")).FullName;
        foreach (var file in Directory.GetFiles(AssetFiles.Find("data/challenge")))
            File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));

        File.WriteAllText(Path.Combine(folder, "level-002.json"), text);
        var levels = ChallengeLevelsContainer.Instance!;
        // Both values are taken before SetLevels, while the list is still whole, to compare with
        // afterwards.
        var (count, thirdId) = (levels.GetLevelCount(), levels.GetLevelByGivenOrderID(2).UniqueID);
        using var errors = new LoggedErrors();
        levels.SetLevels(ChallengeLevelsContainer.ReadLevels(new DataFolder(Path.GetDirectoryName(folder)!)));
        Directory.Delete(folder, recursive: true);
        level.IgnoreErrors();

        Assert.Contains("challenge/level-002", errors[0]);
        // File 002 belongs to order index 1. One level fewer can be played, but the third keeps
        // index 2, so the broken one leaves a gap and later levels do not move up.
        Assert.Equal((count - 1, 2), (levels.GetPlayableOrderIndexes().Count, levels.GetLevelOrderIndexByUniqueID(thirdId)));
        Assert.False(ChallengeModeLevelSelectionController.Instance!.CanPlayChallengeLevel(1));
    }

    [Fact]
    public void A_damaged_save_is_set_aside_and_the_challenges_begin_anew()
    {
        using var level = Play(Create(TwoValues));
        // Restarting during an attempt records it as failed, which gives the save something to
        // lose.
        level.Restart();
        Assert.Equal(ChallengeLevelTypeEnum.Failed, Records[0].levelProgressEnum);

        var files = FilesOfSave(level);
        // Every file found under the save's name is overwritten, so that none of them can serve as
        // an intact copy.
        Array.ForEach(files, static file => File.WriteAllText(file, "damaged"));
        using var errors = new LoggedErrors();
        level.Kill();
        Assert.StartsWith("Challenge save recovery failed.", Assert.Single(errors));
        Assert.True(ChallengeModeLevelSelectionController.Instance!.CanPlayChallengeLevel(0));
        ChallengeSaveLoadController.Instance!.FlushCloudBackup();

        level.IgnoreErrors();
        level.Restart();
        Assert.True(ChallengeSaveLoadController.HasUsableData);
        // The unreadable content is kept next to the new save with .damaged added to the name, and
        // not overwritten.
        Assert.All(files, static file => Assert.Equal("damaged", File.ReadAllText(file + ".damaged")));
    }

    [Fact]
    public void A_save_that_another_program_holds_is_read_once_it_is_free()
    {
        using var level = Play(Create(TwoValues));
        level.Restart();
        // Length is that of the path text, not of the file, so this picks the name with the least
        // added to it. FileShare.None makes other attempts to open the file fail until the block
        // ends.
        using (File.Open(FilesOfSave(level).MinBy(static file => file.Length)!, FileMode.Open, FileAccess.Read, FileShare.None))
        {
            level.Kill();
            Assert.False(ChallengeSaveLoadController.HasUsableData);
        }

        // The save is read again by itself within two seconds. Finding the failed record shows
        // that the locked file was not taken for a damaged one and replaced.
        level.Advance(2);
        Assert.Equal(ChallengeLevelTypeEnum.Failed, Records[0].levelProgressEnum);
        Assert.True(ChallengeSaveLoadController.HasUsableData);
    }

    [Fact]
    public void Records_follow_the_level_list_and_an_epic_level_waits_for_the_hard_ones()
    {
        using var level = new PlayedLevel(new PreparedSave(14));
        // The hard level opens by player level, 90, and the epic one after one completed hard
        // level.
        var (hard, epic) = (Create(TwoValues), Create(TwoValues));
        (hard.LevelHardness, hard.UnlockLevel) = (LevelHardnessEnum.Hard, 90);
        (epic.LevelHardness, epic.CompleteHardLevelToUnlock) = (LevelHardnessEnum.Epic, 1);
        var manager = ChallengeModeManager.Instance!;
        ChallengeLevelsContainer.Instance!.SetLevels([hard, null, epic]);
        manager.FetchChallengeLevelInfos();
        Assert.Equal("Disable Disable Disable", Progress());

        // 89 is already enough for an unlock level of 90. The epic level stays shut until the hard
        // one is marked as completed.
        manager.CheckAndOpenNewLevel(new(89));
        Assert.Equal("NewChallenge Disable Disable", Progress());
        Records[0].MarkCompleted();
        manager.CheckAndOpenNewLevel(new(90));
        level.Kill();
        Assert.Equal("Complete Disable NewChallenge", Progress());

        // The record keeps its progress but takes over the new unlock level, and the records of
        // the removed places go away.
        hard.UnlockLevel = 5;
        ChallengeLevelsContainer.Instance.SetLevels([hard]);
        ChallengeModeManager.Instance!.FetchChallengeLevelInfos();
        Assert.Equal(("Complete", 5), (Progress(), Records[0].UnlockLevel));

        static string Progress() => string.Join(' ', Records.Select(static record => record.levelProgressEnum));
    }

    /// <summary>
    /// The result is a snapshot, so files made later, such as the .damaged copies, are not in it.
    /// </summary>
    static string[] FilesOfSave(PlayedLevel level) => Directory.GetFiles(level.Host.DataFolder, ChallengeSaveLoadController.SaveFileName + "*");
}
