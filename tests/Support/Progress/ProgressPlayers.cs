/*
 * Supplies the test players whose progress is exported, replaced and played on with. Each entry
 * pairs a prepared save with a delegate; ProgressFolder.Play starts a game from the save, runs the
 * delegate in it, quits the game and keeps its files. The delegates reach the game through its
 * static managers and the level they are given, so they work only while that game runs.
 * PlaySeason, WinLevels and PlayBoard are steps that several players share.
 */
using LavaQuest;
using LiveOpCalendar;
using MissionCenter.Controllers;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Calendar;
using Quenmarsh.Leaderboard;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.LoginReward;
using Quenmarsh.Vellacor.Endless.WinStreak;
using Races.LegacyRace.Runtime;
using Races.RaceCommon.Scripts.Core;
using Game.Tests.Features;

namespace Game.Tests;

/// <param name="Play">What the player has done when the program is closed.</param>
public sealed record ProgressPlayer(string Name, PreparedSave Save, Action<PlayedLevel> Play);

/// <summary>Twenty players from level 1 to 200. Each live event is under way in at least one of them, and much is won but not yet paid.</summary>
public static class ProgressPlayers
{
    /// <summary>
    /// Building the list starts no game: the lambdas capture nothing and run only when Play is
    /// invoked.
    /// </summary>
    public static IReadOnlyList<ProgressPlayer> All { get; } =
    [
        new("first-level", new(Time: "Monday 12:00"), PlayBoard),
        new("hearts", new(4, "Monday 12:00", Gold: 300), static level =>
        {
            HeartController.Instance!.ChangeCurrentHeartAmount(-3);
            HeartController.Instance.SetRemainingTimeToGiveHeart(500);
            PlayBoard(level);
        }),
        new("purchases", new(7, "Tuesday 12:00", Gold: 100), static level =>
        {
            level.Buy(IAPProductType.mega_pack_v8);
            // The result popup follows a frame after paying, so time has to pass before the next
            // purchase.
            level.Advance(1);
            level.Buy(IAPProductType.coinpack_scaled1);
            level.Advance(1);
        }),
        new("car-race", new(10, "Monday 10:00", Gold: 1000), static level =>
        {
            // A refused start would otherwise go unnoticed and leave a player without a race.
            Assert.True(RaceManager.Instance!.StartRace());
            WinLevels(2);
        }),
        new("calendar", new(12, "2026-12-18T10:00", Gold: 20), static level =>
        {
            // The completions are only announced by the event. No board is played, and
            // CheckPointRealStage isn't raised here as it is in WinLevels.
            for (var day = 0; day < 6; day++)
                EventTypesCalendar.ON_LEVEL_COMPLETE.Raise();

            var puzzle = ChallengeLevelsContainer.Instance!.GetLevelByGivenOrderID(0);
            level.OpenChallenge(puzzle.UniqueID);
            // The solution holds its moves separated by spaces. Only the first is played, so a
            // longer puzzle is left begun.
            level.PlayChallenge(puzzle.Solution.Split(' ')[0]);
        }),
        new("lava-quest", new(15, "Saturday 12:00", Gold: 50), static level =>
        {
            LavaQuestDebug.Join(level: 3, players: 60);
            WinLevels(1);
        }),
        new("login-reward", new PreparedSave(18, "Monday 12:00", Gold: 100) { SkipsLoginReward = false }, static level =>
        {
            level.WaitFor<LoginRewardWindow>();
            level.Advance(1);
            level.Tap(Scenes.All<LoginRewardItem>(hidden: false)[0]);
            level.Advance(1);
        }),
        new("spin", new(20, "Wednesday 12:00", Gold: 100), static level =>
        {
            level.Tap(The<HomePageSpinController>()!);
            level.Tap("FREE SPIN");
            level.Advance(1);
        }),
        new("win-streak", new(24, "Tuesday 12:00", Gold: 500), static level =>
        {
            WinStreakManager.Instance!.DebugJoin(3, 2);
            WinLevels(1);
        }),
        new("adventure", new(30, "Monday 14:00", Gold: 100), static _ =>
        {
            AncientAdventureDebug.Join();
            var save = AncientAdventureSaveManager.Instance!;
            (save.CurrentData.CurrentStreakCount, save.CurrentData.CompletedTutorials) = (2, [.. AncientAdventureTutorial.Ids]);
            // The streak and the tutorials were set directly in CurrentData, so they are saved
            // explicitly before the game quits.
            save.SaveData();
        }),
        new("hat-rush", HatRushPlay.Monday, static _ => HatRushPlay.StartRace(hats: 12)),
        new("space-race", RacePlay.Friday with { Level = 38 }, static level => RacePlay.Space.Play(level, wins: 2)),
        new("season", PlayedSeason.Player, PlaySeason),
        new("island-race", new(52, "Wednesday 12:00", Gold: 700), static level =>
        {
            IslandRaceManager.Instance!.Play(level);
            level.Advance(1);
        }),
        new("big-race", new(66, "Saturday 12:00", Gold: 700), static level => BigRaceManager.Instance!.Play(level, wins: 3)),
        new("missions", new(75, "Monday 12:00", Gold: 100), static level =>
        {
            MissionTutorial.Complete();
            level.Advance(2);
            MissionCenterTestController.FinishStage();
            Assert.True(MissionHandler.Instance!.GetAllClaimableCards(0)[0].TryClaim());
            PlayBoard(level);
        }),
        new("combo-rush", ComboRushPlay.Saturday with { Level = 90 }, static _ => ComboRushPlay.StartCycle(cups: 3)),
        new("rolling-offer", new PreparedSave(120, "Monday 02:05", Gold: 100), static level =>
        {
            level.Host.Network = true;
            CardPacks.EnterSeason();
            var offer = Quenmarsh.RollingOffer.RollingOfferManager.Instance!;
            // Ends at the first step that isn't free, or when there is no step, as the pattern
            // doesn't match null. The assertion stops the test if a claim is refused; the loop
            // could otherwise repeat the same step forever.
            while (offer.CurrentStep is { IsFree: true })
                Assert.True(offer.ClaimCurrentStep(offer.CurrentClaimIndex));
        }),
        new("weekly-contest", new(160, "Monday 12:00", Gold: 100), static level =>
        {
            WinLevels(40);
            // 24 * 7 = 168 hours lead from Monday to the next Monday, so the week in which the 40
            // levels were won is over.
            level.SkipHours(24 * 7);
            level.Advance(1.1f);
        }),
        new("everything", new(200, "Friday 12:00", Gold: 12_345), static level =>
        {
            PlayBoard(level);
            PlaySeason(level);
            RacePlay.Space.Play(level);
            MissionTutorial.Complete();
            level.Advance(2);
            // Unlike in "missions", no card is claimed after this.
            MissionCenterTestController.FinishStage();
            ComboRushPlay.StartCycle(cups: 2);
            GlobalVariables.GameData.SetPiggyBankMoneyAmount(1500);
            WinLevels(3);
        }),
    ];

    /// <summary>A golden pass with paid steps, a bought gold rush, and card packs that wait to be opened.</summary>
    static void PlaySeason(PlayedLevel level)
    {
        CardPacks.EnterSeason();
        PlayedSeason.Start(step: 6, isGolden: true, bank: 300);
        level.Buy(IAPProductType.drill_offer_dolphin);
        level.Advance(1);
        GoldRushPlay.Win(3);
        Assert.True(GoldRushPlay.Offer.TryClaimMilestoneForPopup(0, out _));
        ChallengeModeManager.Instance!.EnsureLevelInfos();
        level.Advance(2);
        // The pass stands at step 6, but claims end at 4 here and at 3 on the paid track, so some
        // rewards stay open.
        Assert.True(PlayedSeason.TryClaim([1, 2, 3, 4]));
        Assert.True(PlayedSeason.TryClaim([1, 2, 3], isPaidTrack: true));
    }

    /// <summary>
    /// Counts levels as won without playing them: from stage 24, a count of 2 gives stages 25 and
    /// 26. The save and the leaderboard are updated before the event is raised, so its listeners
    /// already find the new stage.
    /// </summary>
    static void WinLevels(int count)
    {
        for (var i = 0; i < count; i++)
        {
            var stage = ++GlobalVariables.GameData.Player.CheckPointRealStage;
            LeaderboardManager.Instance!.UpdateCompletionProgress(stage);
            EventTypes.LEVEL_UP.Raise(new LevelUpEParams(stage, stage, isRealCheckPoint: true, attemptCount: 1));
        }
    }

    /// <summary>Leaves coins on the board.</summary>
    static void PlayBoard(PlayedLevel level)
    {
        // The game may already show the board; a level is entered only from the home page.
        if (GameStateManager.IsAtHome)
            level.EnterLevel();

        level.Advance(1);
        for (var deal = 0; deal < 3; deal++)
        {
            level.Tap(GamePlayUIController.Instance!.DealButton);
            level.Advance(2);
        }

        // Callers get the game back at home: "everything" goes on with PlaySeason from there.
        level.GoHome();
    }
}
