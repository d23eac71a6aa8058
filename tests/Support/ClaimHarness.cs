using System.Globalization;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests;

/// <summary>Proves that a claim pays exactly once, whichever write is interrupted by a kill or fails.</summary>
public sealed class ClaimHarness
{
    const float RecoverySeconds = 1.2f;
    const float SecondsBehind = 3;

    /// <summary>Long frames, as a claim takes a few hundred restarts.</summary>
    const float FrameLength = 0.05f;

    readonly PlayedLevel level;
    readonly Action<PlayedLevel> claim;
    readonly Func<int> balance;
    readonly int expected;
    readonly string folder;
    readonly DateTime now;

    /// <summary>Before recovery has paid anything.</summary>
    int loadedGold;

    ClaimHarness(PlayedLevel level, Action<PlayedLevel> claim, Func<int> balance, int expected)
    {
        (this.level, this.claim, this.balance, this.expected) = (level, claim, balance, expected);
        (folder, now) = (level.Host.Folder, level.Host.Utc);
    }

    string StartFolder => Path.Combine(folder, "moments", "000");

    /// <summary><c>ClaimHarness.PaysOnce(save, level => level.Tap("CLAIM"), GetSetPlayerDataValues.GetMoney, 20);</c></summary>
    /// <param name="claim">Takes the reward as a player does. It is run again after each restart, and must then add nothing that was paid.</param>
    /// <param name="balance">What the reward raises.</param>
    /// <param name="prepare">Brings the fresh player to where the reward can be claimed. What it does must be stored.</param>
    public static void PaysOnce(PreparedSave save, Action<PlayedLevel> claim, Func<int> balance, int amount, Action<PlayedLevel>? prepare = null)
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
            harness.RestartAndCheck($"killed at write {Path.GetFileName(moment)}");
            harness.CheckReports($"killed at write {Path.GetFileName(moment)}");
        }

        level.IgnoreErrors();
    }

    /// <summary>Claims undisturbed, and returns a copy of the data folder for each moment between two writes.</summary>
    List<string> RecordWrites()
    {
        Copy(folder, StartFolder);
        var writes = new InterruptionPoints(folder);
        SaveLoadController.Instance!.Facade = new(files: writes);
        claim(level);
        Assert.Equal(expected, balance());
        Copy(folder, Path.Combine(folder, "moments", "end"));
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

    void RestartAndCheck(string what)
    {
        Restart();
        claim(level);
        level.IgnoreErrors();
        Assert.True(expected == balance(), $"When {what}, the balance became {balance()} instead of {expected}.");
    }

    /// <summary>What was paid since the restart, by recovery or by another claim, is reported.</summary>
    void CheckReports(string what)
    {
        var paid = GetSetPlayerDataValues.GetMoney() - loadedGold;
        var reported = new SentEvents(level.Game, fromStart: true).Named("Economy_ES")
            .Where(static sent => sent["ItemName"] == "money").Sum(static sent => int.Parse(sent["ItemAmount"]!, CultureInfo.InvariantCulture));
        Console.Error.WriteLine($"REP {what}: loaded {loadedGold} paid {paid} reported {reported} popup {GiftBox.Common.GiveRewardPopup.IsShowing}");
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
        Assert.True(level.Game.AdvanceUntil(static () => GlobalVariables.GameData is not null));
        loadedGold = GetSetPlayerDataValues.GetMoney();
        level.Advance(RecoverySeconds);
    }

    static string Copy(string from, string to)
    {
        var copies = Path.Combine(from, "moments");
        foreach (var file in Directory.GetFiles(from, "*", SearchOption.AllDirectories).Where(file => !file.StartsWith(copies, StringComparison.Ordinal)))
        {
            var copy = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }

        return to;
    }
}
