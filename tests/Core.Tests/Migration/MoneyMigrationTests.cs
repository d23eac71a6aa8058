/*
 * Checks the gold conversions that run when a save from an older economy is started, together with
 * the panels that announce them. Begin writes preferences and a save and starts the game; the
 * tests then tap through the panels and compare the gold. Amounts are stored in the save as a
 * pending record before they are paid, so an interrupted conversion can resume.
 * AssertNothingMoreHappens starts again to show that neither gold nor panels come twice.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Migration;

/// <summary>Gold from an older economy is converted exactly once, and the player is told.</summary>
public sealed class MoneyMigrationTests : IDisposable
{
    readonly OlderPlayer older = new();

    static float Coins => GlobalVariables.CurrentLevelData.GetCurrentMoneyAmount();

    public void Dispose() => older.Dispose();

    [Fact]
    public void Gold_of_the_oldest_release_becomes_a_tenth_plus_a_bonus()
    {
        // A tenth of 1,285 is 128.5; the bonus and rounding bring it to 430.
        Begin(save => Leave(save, coins: 1_285), ("HasSkipItGivenFromStart", 1), ("Race_Active", 1));

        Tap("NEXT");
        Tap("NEXT");
        Tap("COLLECT");

        Assert.Equal((430, false), (Coins, Preferences.Has("Race_Active")));
        // Sets the removed key again. It must survive the next start, because the cleanup belongs
        // to the conversion and runs only once.
        Preferences.SetInt("Race_Active", 1);
        SaveLoadController.Instance!.SaveGameData();
        AssertNothingMoreHappens(430);
        Assert.True(Preferences.Has("Race_Active"));
    }

    /// <summary>Gold won in the meantime is added unchanged.</summary>
    [Fact]
    public void An_interrupted_conversion_resumes_with_its_saved_amounts()
    {
        Begin(
            save =>
            {
                Leave(save, coins: 1_050);
                save.PendingControlMigration = new() { MoneyBefore = 1_000, MoneyAfter = 400, CleanupToken = new('a', 32) };
            },
            ("HasSkipItGivenFromStart", 1));

        // 50 of the 1,050 were won after the record was made, so the result is 400 + 50.
        // Converting the whole amount anew would be wrong.
        Assert.Equal(450, FinalGold());
        AssertNothingMoreHappens(450);
    }

    [Fact]
    public void An_already_converted_save_only_loses_the_old_race()
    {
        Begin(
            save =>
            {
                Leave(save, coins: 430);
                // The flag says that the gold is already converted, so the record only leaves its
                // cleanup to do: no panel, no payment.
                save.SetIsMigrateCompletedFromOldToNewControl(true);
                save.PendingControlMigration = new() { MoneyBefore = 1_285, MoneyAfter = 430, CleanupToken = new('a', 32) };
            },
            ("HasSkipItGivenFromStart", 1),
            ("Race_Active", 1));

        older.Game.Advance(1);

        Assert.Equal((430, null, false), (Coins, OlderPlayer.Save.PendingControlMigration, Preferences.Has("Race_Active")));
        Assert.Null(UIShowController.Instance!.GetCurrentShowingUI());
    }

    [Fact]
    public void Unclosed_panels_return_with_the_same_amounts()
    {
        Begin(save =>
        {
            Leave(save, coins: 120, knowsHomePage: false, knowsPrices: false);
            // The home page step itself is done, but its panel was not closed and has to come
            // back.
            save.MigratedToHomePageV1 = save.PendingHomePageMigrationIntroduction = true;
            save.PendingScaledEconomyMigration = new() { MoneyBefore = 100, MoneyAfter = 300 };
        });

        Tap("LET’S GO!");
        Tap("COLLECT");

        // 300 from the record plus the 20 above its 100.
        Assert.Equal(320, Coins);
        AssertNothingMoreHappens(320);
    }

    [Fact]
    public void Home_page_and_new_prices_are_introduced_in_turn()
    {
        Begin(save => Leave(save, coins: 101.5f, knowsHomePage: false, knowsPrices: false));

        Tap("LET’S GO!");
        Assert.Equal(102, Coins);
        MoneyManager.Instance!.ChangeMoneyAmount(20);
        Tap("COLLECT");

        // 101.5 was rounded up to 102 and then tripled to 306. The 20 won while the second panel
        // was waiting are added unchanged.
        Assert.Equal(326, Coins);
        AssertNothingMoreHappens(326);
    }

    [Fact]
    public void Gold_that_would_overflow_stays_unchanged()
    {
        Begin(save => Leave(save, coins: 100, knowsPrices: false));
        // The largest float below 2^31. It is set after the start, when the conversion was
        // prepared for 100 coins, so paying the difference would leave the range of an int.
        GlobalVariables.CurrentLevelData.SetCurrentMoneyAmount(2_147_483_520);

        Tap("COLLECT");
        Tap("CONTINUE");

        Assert.Equal(2_147_483_520, Coins);
        // The record stays in the save, so the conversion isn't lost.
        Assert.NotNull(older.Read().PendingScaledEconomyMigration);
    }

    /// <summary>The longest migration: every conversion in turn, plus recomputed checkpoints.</summary>
    [Fact]
    public void A_kill_at_any_moment_still_migrates_exactly_once()
    {
        // Collects a copy of the folder at the moments when the disk is used, so it must be in
        // place before Begin starts the game.
        var moments = new InterruptionPoints(older.Folder);
        older.Disk = moments;
        Begin(
            save =>
            {
                Leave(save, coins: 1_285, knowsHomePage: false, knowsPrices: false);
                save.Player.AppliedCheckPointBucket = 8;
            },
            ("HasSkipItGivenFromStart", 1));
        // 1,285 becomes 430 by the first conversion and three times that by the second.
        Assert.Equal(1_290, FinalGold());
        SaveLoadController.Instance!.SaveGameData();

        // Stops recording, so that the starts below don't add folders to the list being walked
        // through.
        older.Disk = null;
        foreach (var moment in moments.Folders)
        {
            older.Folder = moment;
            Assert.True(older.Start(), moment);
            // The folder is part of the tuple so that a failure names the moment it belongs to.
            Assert.Equal((moment, 1_290, 7), (moment, FinalGold(), OlderPlayer.Save.Player.AppliedCheckPointBucket));
        }
    }

    /// <summary>Taps through all panels and returns the final gold.</summary>
    float FinalGold()
    {
        const int MaxTaps = 10;
        // Ends when no panel with a button has appeared for half a second. The limit inside turns
        // a panel that never closes into a failure instead of an endless loop.
        for (var taps = 0; older.Game.AdvanceUntil(() => OpenPanelButton is not null, atMost: 0.5f); taps++)
        {
            Assert.True(taps < MaxTaps, $"Tapping {OpenPanelButton!.Object.Path} leads nowhere.");
            OpenPanelButton.Clicked!();
            older.Game.Frame();
        }

        return Coins;
    }

    /// <summary>The one button of the panel that is open.</summary>
    static CandyButton? OpenPanelButton => (UIShowController.Instance!.GetCurrentShowingUI() as QueuedPanel)?.Object
        .AllInChildren<CandyButton>().FirstOrDefault(button => button.Object.IsActive && button.Text != "");

    static void Leave(GameData save, float coins, bool knowsHomePage = true, bool knowsPrices = true)
    {
        save.Player.GetCurrentLevelValuesVirtual()!.SetCurrentMoneyAmount(coins);
        (save.IsStartedWithHomePage, save.IsStartedWithScaledHomePage) = (knowsHomePage, knowsPrices);
    }

    void Begin(Action<GameData> leave, params (string Key, int Value)[] preferences)
    {
        foreach (var (key, value) in preferences)
            Preferences.SetInt(key, value);

        // Preferences must be written before the start, as the migration reads them there.
        Preferences.Flush();
        older.Leave(leave);
        Assert.True(older.Start());
    }

    void Tap(string text)
    {
        // Gives the next panel a second to open. First throws if no active button has the text, so
        // a missing panel fails the test.
        older.Game.Advance(1);
        older.Game.Tap(Scenes.All<CandyButton>().First(button => button.Object.IsActive && button.Text == text));
    }

    void AssertNothingMoreHappens(float coins)
    {
        // Starts from the save on disk, so this also shows that the result was written. Six
        // seconds leave time for a late panel.
        Assert.True(older.Start());
        older.Game.Advance(6);
        Assert.Equal((coins, null), (Coins, UIShowController.Instance!.GetCurrentShowingUI()));
    }
}
