using System.Globalization;
using GiftBox.Common;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests;

/// <summary>Proves that a claim pays exactly once, whichever write is interrupted by a kill or fails.</summary>
public sealed class ClaimHarness
{
    const float RecoverySeconds = 1.2f;
    const float SecondsBehind = 3;

    /// <summary>After the claim.</summary>
    const string LastMoment = "end";

    /// <summary>Long frames, as a claim takes a few hundred restarts.</summary>
    const float FrameLength = 0.05f;

    readonly PlayedLevel level;
    readonly Action<PlayedLevel> claim;
    readonly Func<int> balance;
    readonly int expected;
    readonly string folder;
    readonly DateTime now;

    ClaimHarness(PlayedLevel level, Action<PlayedLevel> claim, Func<int> balance, int expected)
    {
        (this.level, this.claim, this.balance, this.expected) = (level, claim, balance, expected);
        (folder, now) = (level.Host.Folder, level.Host.Utc);
    }

    string StartFolder => Path.Combine(folder, "moments", "000");

    /// <summary><c>ClaimHarness.PaysOnce(save, level => level.Tap("CLAIM"), GetSetPlayerDataValues.GetMoney, 20);</c></summary>
    /// <param name="claim">Takes the reward as a player does. It is run again after each restart, and must then add nothing that was paid.</param>
    /// <param name="balance">What the reward raises.</param>
    /// <param name="reportedGold">
    /// For a claim that pays gold and ends within one frame: every kill must leave one report of it, and a page if recovery has paid it.
    /// </param>
    /// <param name="prepare">Brings the fresh player to where the reward can be claimed. What it does must be stored.</param>
    public static void PaysOnce(PreparedSave save, Action<PlayedLevel> claim, Func<int> balance, int amount, Action<PlayedLevel>? prepare = null, int reportedGold = 0)
    {
        using var level = new PlayedLevel(save);
        prepare?.Invoke(level);
        Assert.True(SaveLoadController.Instance!.TrySaveGameData() && Preferences.Flush());
        level.Game.FrameLength = FrameLength;
        var harness = new ClaimHarness(level, claim, balance, expected: balance() + amount);

        // The kills come last, as they change their folders and the first is needed for the failing writes.
        var kills = harness.RecordWrites();
        for (var call = 1; harness.FailsAt(call); call++)
            harness.RestartAndCheck($"file call {call} failed");

        harness.BlockPreferences();
        harness.RestartAndCheck("the preferences could not be written");
        harness.LeaveMainSaveBehind();
        harness.RestartAndCheck("only the preferences were written after the claim");
        foreach (var moment in kills)
        {
            level.Host.Folder = moment;
            harness.RestartAndCheck($"killed at write {Path.GetFileName(moment)}", Path.GetFileName(moment) == LastMoment ? 0 : reportedGold);
        }

        level.IgnoreErrors();
    }

    /// <summary>
    /// Brings the feature's preferences back to before a claim, as a wrong clock or a restore does. Its receipt is then neither paid, reported
    /// nor shown again.
    /// </summary>
    /// <inheritdoc cref="PaysOnce"/>
    public static void IgnoresOldReceipt(PreparedSave save, Action<PlayedLevel> claim, Action<PlayedLevel>? prepare = null)
    {
        using var level = new PlayedLevel(save);
        prepare?.Invoke(level);
        Assert.True(SaveLoadController.Instance!.TrySaveGameData() && Preferences.Flush());
        var file = Path.Combine(level.Host.Folder, "preferences.json");
        var before = File.ReadAllBytes(file);
        var gold = GetSetPlayerDataValues.GetMoney();
        claim(level);
        Assert.True(SaveLoadController.Instance.TrySaveGameData());
        var state = (GetSetPlayerDataValues.GetMoney(), ReportedGold(level));
        Assert.True(state.Item1 > gold);

        File.WriteAllBytes(file, before);
        level.Game.Kill();
        level.Advance(RecoverySeconds);
        Assert.False(level.Game.AdvanceUntil(static () => GiveRewardPopup.IsShowing, atMost: 5), "The old receipt was shown.");
        Assert.Equal(state, (GetSetPlayerDataValues.GetMoney(), ReportedGold(level)));
        level.IgnoreErrors();
    }

    static int ReportedGold(PlayedLevel level) => new SentEvents(level.Game, fromStart: true).Named("Economy_ES")
        .Where(static sent => sent["ItemName"] == "money").Sum(static sent => int.Parse(sent["ItemAmount"]!, CultureInfo.InvariantCulture));

    /// <summary>Claims undisturbed, and returns a copy of the data folder for each moment between two writes.</summary>
    List<string> RecordWrites()
    {
        Copy(folder, StartFolder);
        var writes = new InterruptionPoints(folder);
        SaveLoadController.Instance!.Facade = new(files: writes);
        claim(level);
        Assert.Equal(expected, balance());
        Copy(folder, Path.Combine(folder, "moments", LastMoment));
        return [.. writes.Folders];
    }

    bool FailsAt(int call)
    {
        StartOver($"{call}");
        var files = new FailingFiles(call);
        SaveLoadController.Instance!.Facade = new(files: files);
        claim(level);
        return files.HasFailed;
    }

    void BlockPreferences()
    {
        StartOver("preferences");
        var blocker = Directory.CreateDirectory(Path.Combine(level.Host.Folder, "preferences.json.tmp"));
        claim(level);
        blocker.Delete();
    }

    /// <summary>Play goes on for a while, but the main save stays as the claim left it.</summary>
    void LeaveMainSaveBehind()
    {
        StartOver("behind");
        claim(level);
        SaveLoadController.Instance!.Facade = new(files: new FailingFiles(1, permanently: true));
        level.Advance(SecondsBehind);
        Assert.True(Preferences.Flush());
    }

    /// <param name="reported">The gold that must be reported; 0 checks nothing.</param>
    void RestartAndCheck(string what, int reported = 0)
    {
        Restart();
        var isRecovered = balance() == expected;
        claim(level);
        level.IgnoreErrors();
        Assert.True(expected == balance(), $"When {what}, the balance became {balance()} instead of {expected}.");
        if (reported == 0)
            return;

        var gold = ReportedGold(level);
        Assert.True(gold == reported, $"When {what}, {gold} gold was reported instead of {reported}.");
        Assert.True(!isRecovered || level.Game.AdvanceUntil(static () => GiveRewardPopup.IsShowing), $"When {what}, the reward was not shown.");
    }

    void StartOver(string name)
    {
        level.Host.Folder = Copy(StartFolder, Path.Combine(folder, "moments", "runs", name));
        Restart();
    }

    void Restart()
    {
        level.Host.Utc = now;
        level.Game.Kill();
        level.Advance(RecoverySeconds);
    }

    static string Copy(string from, string to)
    {
        var copies = Path.Combine(from, "moments");

        // Without the reports of what led to the claim.
        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories)
            .Where(file => !file.StartsWith(copies, StringComparison.Ordinal) && Path.GetExtension(file) != ".jsonl"))
        {
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }

        return to;
    }
}
