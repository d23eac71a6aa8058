namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>The operations of the developer panel.</summary>
partial class WinStreakManager
{
    /// <summary>A win without its reports.</summary>
    public void DebugIncreaseWinStreak()
    {
        Climb();
        ActivationMainMenuButton();
    }

    public void DebugSimulateFail()
    {
        OnLevelFailed();
        ActivationMainMenuButton();
    }

    public void DebugSetWinCount(int value)
    {
        Save.SetWinCount(value);
        ActivationMainMenuButton();
    }

    /// <summary>Makes all gifts claimable again and keeps the win count.</summary>
    public void DebugResetAll()
    {
        Save.SetLastCheckpoint(0);
        Save.ClearClaimedGifts();
        WinStreakUI.ResetAnimationTracking();
        ActivationMainMenuButton();
    }

    public void DebugExpireWinStreakTimer() => Save.SetWinStreakDurationTime(CloudEventClock.Now.AddMinutes(-1));

    public void DebugStartNewSession()
    {
        Save.SetWinCount(0);
        Save.SetLastCheckpoint(0);
        ResetGifts();
        Adapter.PrepareInitialWinStreakSession();
        Adapter.CheckMainMenuButton();
    }

    /// <summary>Joins the calendar's cycle without the offer and climbs. Gifts up to <paramref name="claimedUpTo"/> count as claimed.</summary>
    public void DebugJoin(int wins, int claimedUpTo)
    {
        DebugStartNewSession();
        WinStreakEndlessAdapter.IsOffered = true;
        Save.SaveFirstEnter(1);
        while (WinCount < wins)
            DebugIncreaseWinStreak();

        foreach (var gift in CurrentWinStrikeLevel.GiftList.Where(gift => gift.GiftLevelIndex <= claimedUpTo))
            Save.SetGiftClaimed(gift.GiftLevelIndex, 1);

        ActivationMainMenuButton();
    }

    public string DebugPrintState() =>
        $"Active: {Adapter.WinStreakIsActive(controlForFail: false)}, offered: {WinStreakEndlessAdapter.IsOffered}, left: {Timer.GetDurationTime()}\n"
        + $"Wins: {WinCount}/{CurrentWinStrikeLevel.LevelCount}, checkpoint: {Save.GetLastCheckpoint()}, ladder: {CurrentWinStrikeLevel.Name}";
}
