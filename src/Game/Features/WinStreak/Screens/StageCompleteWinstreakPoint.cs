namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>One win on the <see cref="StageCompleteWinstreakBar"/>, with the chest of its step if it has one.</summary>
public sealed class StageCompleteWinstreakPoint : Component
{
    const float PulseScale = 1.1f;
    const float PulseSeconds = 0.25f;
    const float ChestY = -96;

    public void Show(int level, int winCount)
    {
        var streak = WinStreakManager.Instance!;
        var plate = new StepPlateArt(76, streak.GetGiftDataByLevelIndex(level)?.IsCheckpoint == true, IsReached: level <= winCount);
        if (level == winCount)
            Kit.Picture(Object, new IconArt(Icon.Flame, 124)).CentredAt(0, -18);
        else
            Kit.Picture(Object, plate).CentredAt(0, 0);

        Kit.Number(Object, $"{level}", level == winCount ? 48 : 34, level == winCount ? StreakColors.OnFlame : plate.Color.Dark(0.58f)).At(0, 0);
        if (streak.CanGiveReward(level) || streak.IsRewardClaimed(level))
            AddGift(GiftBoxManager.GetChestTier(streak.GetStepIndexByLevelIndex(level)), streak.CanGiveReward(level) ? level - winCount : 0);

        this.ScaleTo(PulseScale, PulseSeconds).Loop(2, toAndFro: true);
    }

    /// <param name="winsLeft">A gift that is reached or claimed has none, and shows a tick.</param>
    void AddGift(ChestTier tier, int winsLeft)
    {
        Kit.Picture(Object, new ChestArt(88, tier)).CentredAt(0, ChestY);
        if (winsLeft > 0)
            Kit.Number(Object, $"+{winsLeft}", 34, Palette.Ink).At(40, ChestY + 22);
        else
            Kit.Picture(Object, new DoneArt(38)).CentredAt(36, ChestY + 22);
    }
}
