namespace Quenmarsh.Calendar;

/// <summary>The bar of levels won in this gift cycle, with a chest at each milestone.</summary>
public sealed partial class CalendarGiftBar : Component
{
    const float FillSeconds = 0.5f;
    const float MaxCounterShare = 0.95f;

    Tween? fillTween;

    static GiftBoxController Gifts => GiftBoxController.Instance!;

    /// <summary>The share of the bar for a number of won levels. The bar is never empty, and its first stretch is shortened.</summary>
    public static float CalculateHomePageFill(int won, int lastMilestone)
    {
        (int Won, float Fill)[] points = [(0, 0.135f), (7, 0.28f), (14, 0.5f), (21, 0.71f), (30, lastMilestone == 30 ? 1 : 0.9f), (lastMilestone, 1)];
        if (won < 1)
            return points[0].Fill;
        if (won >= lastMilestone)
            return 1;

        var end = Array.FindIndex(points, point => won <= point.Won);
        var (from, to) = (points[end - 1], points[end]);
        return float.Lerp(from.Fill, to.Fill, (float)(won - from.Won) / (to.Won - from.Won));
    }

    public void Refresh()
    {
        var won = SaveLoadController.Instance!.GetLevelCompleteCountForGift();

        // The last gift resets the count when it is paid; the bar stays full until the player has seen it.
        if (Gifts.PendingPresentation is { FinalMilestone: true } finished)
            won = finished.Milestone;

        foreach (var (chest, milestone) in chests.Zip(Gifts.Milestones))
        {
            PlaceChest(chest, CalculateHomePageFill(milestone, Gifts.GiveReward4Level));
            chest.UpdateUI(won, milestone);
        }

        ShowWon(won);
        fillTween?.Kill();
        fillTween = Tweens.Value(this, bar.Share, CalculateHomePageFill(won, Gifts.GiveReward4Level), FillSeconds, ShowFill);
    }

    /// <param name="order">The chest, from 0.</param>
    public void ShowGiftPopup(int order)
    {
        if (Gifts.GetGifts(Gifts.Milestones[order]) is { Count: > 0 } gifts)
            giftPopup.ShowPopup(chests[order].Chest, gifts);
    }
}
