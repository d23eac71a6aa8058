/*
 * Lets a developer read and drive the adventure by hand: join, win, lose, try the tiles or start
 * over. The methods work on the live managers and the real save, so both components must exist,
 * and what is saved here stays.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.AncientAdventure;

/// <summary>The adventure's buttons on the developer panel. Gallery and tests use them too.</summary>
public static class AncientAdventureDebug
{
    static AncientAdventureManager Manager => AncientAdventureManager.Instance!;
    static AncientAdventureSaveManager Save => AncientAdventureSaveManager.Instance!;

    public static string Describe()
    {
        var data = Save.CurrentData;
        return $"Day {data.LastEventDay}, joined: {data.IsOfferShown}, finished: {data.IsEventCompleted}, usable: {Save.CanUseCatalog}\n"
            + $"Stage {data.CurrentStageIndex + 1}, wins {data.CurrentStreakCount} (seen {data.LastSeenStreak}), pending reward {data.PendingRewardAmount}";
    }

    public static void Join()
    {
        // Sets the flags alone: unlike an accepted offer, this sends no report and leaves mission
        // id and attempt counters as they were. With the fail offer cleared, wins can count again.
        Save.CurrentData.IsOfferShown = true;
        Save.CurrentData.HasPendingFailOffer = false;
        Save.SaveData();
    }

    public static void Win() => Manager.Progress.OnLevelComplete();

    public static void Lose() => Manager.HandleLevelFailed();

    /// <summary>Opens the tiles of the current stage. They pay nothing.</summary>
    public static void TryTiles()
    {
        var page = AncientAdventureCanvasMain.Instance!;
        page.ChangeActivation(true);
        page.StartMiniGame(Save.CurrentData.CurrentStageIndex, isTest: true);
    }

    public static void Reset()
    {
        // The emptied save is matched with the current setup before the home state is refreshed
        // from it.
        Save.ClearSaveData();
        Save.TryReconcileCatalog(AncientAdventureSetup.Current);
        Manager.RefreshMainMenuState();
    }
}
