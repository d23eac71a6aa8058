/*
 * Wins two levels while copying the data folder at each change, then starts the game from each
 * copy and checks the counter against the levels that copy had saved. CountsOnce leads: the player
 * must have joined and been saved before the constructor takes its baseline and the start copy. A
 * further run wins once from the start copy while the preferences can't be written. The steps
 * share one PlayedLevel and repoint its host folder, so their order matters.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests;

/// <summary>Proves that an event counts each won level once, wherever the program is killed, and also if the disk refuses the event's record.</summary>
public sealed class WinHarness
{
    const int FramesWatched = 60;
    const float RecoverySeconds = 2;

    readonly PlayedLevel level;
    readonly Func<int> count;
    readonly string start;
    readonly int wonBefore;
    readonly int countBefore;

    WinHarness(PlayedLevel level, Func<int> count)
    {
        (this.level, this.count, countBefore, wonBefore) = (level, count, count(), GetSetPlayerDataValues.GetCheckPointRealStage());
        start = Copy("start");
    }

    /// <summary><c>WinHarness.CountsOnce(save, static () => PlayedSeason.Start(), static () => PlayedSeason.Data.PendingKeys);</c></summary>
    /// <param name="join">Lets the player take part in the event.</param>
    /// <param name="count">What each won level adds one to.</param>
    public static void CountsOnce(PreparedSave save, Action join, Func<int> count)
    {
        using var level = new PlayedLevel(save with { InLevel = true });
        join();
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        var harness = new WinHarness(level, count);
        foreach (var (moment, folder) in harness.RecordFrames().Index())
            harness.RestartAndCheck(folder, $"killed at moment {moment} after the win");

        harness.WinWhilePreferencesFail();
        harness.RestartAndCheck(level.Host.Folder, "the preferences could not be written");
        level.IgnoreErrors();
    }

    void Win()
    {
        level.AdvanceUntil(static () => GameStateManager.Instance!.CheckGameState(GameStates.PLAYING));
        LevelUpPointsController.Instance!.CompleteLevelForDevelopers();
    }

    /// <summary>Wins two levels before a panel closes, and copies the data folder whenever it has changed.</summary>
    List<string> RecordFrames()
    {
        var moments = new List<string>();
        var last = "";
        Win();
        for (var frame = 0; frame < FramesWatched; frame++)
        {
            if (frame == FramesWatched / 2)
            {
                // Win waits for PLAYING, so the state is forced here to let the second win begin
                // at frame 30, without waiting for the panel.
                GameStateManager.Instance!.ChangeState(GameStates.PLAYING);
                Win();
            }

            // Jobs finish before the folder is read, so that a write they make belongs to this
            // frame's state.
            level.Host.FinishJobs();
            var state = string.Join('|', Files().Select(static file => $"{file} {File.GetLastWriteTimeUtc(file).Ticks}"));
            if (state != last)
                moments.Add(Copy($"{moments.Count}"));

            last = state;
            level.Frame();
        }

        Assert.Equal(countBefore + 2, count());
        return moments;
    }

    void WinWhilePreferencesFail()
    {
        Restart(start);
        // A folder that has the temporary file's name keeps a file from being created there.
        var blocker = Directory.CreateDirectory(Path.Combine(level.Host.Folder, "preferences.json.tmp"));
        Win();
        level.Advance(1);
        blocker.Delete();
    }

    /// <summary>Levels that the save has lost are won again.</summary>
    void RestartAndCheck(string folder, string what)
    {
        Restart(folder);
        var won = GetSetPlayerDataValues.GetCheckPointRealStage() - wonBefore;
        // Say the save holds 1 of the wins: a count of 0 fails here, and a count of 2 passes here
        // but fails below, once the missing level has been won and counted again.
        Assert.True(count() - countBefore >= won, $"When {what}, {count() - countBefore} of {won} wins had counted.");
        for (; won < 2; won++)
            Win();

        Assert.True(count() == countBefore + 2, $"When {what}, 2 wins counted as {count() - countBefore}.");
    }

    void Restart(string folder)
    {
        // The folder is switched first, so that what the game loads after the kill comes from it.
        level.Host.Folder = folder;
        level.Game.Kill();
        level.Advance(RecoverySeconds);
    }

    /// <summary>
    /// Sorted, because RecordFrames compares the joined names and write times as text. The copies
    /// in moments lie in a subfolder and aren't listed.
    /// </summary>
    IEnumerable<string> Files() => Directory.GetFiles(level.Host.Folder).Where(static file => Path.GetExtension(file) is not (".txt" or ".jsonl")).Order();

    string Copy(string name)
    {
        var copy = Directory.CreateDirectory(Path.Combine(level.Host.Folder, "moments", name)).FullName;
        foreach (var file in Files())
            File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));

        return copy;
    }
}
