/*
 * Runs the popup in two taps. Activation resets the box and shows the open button after a delay;
 * the first tap opens the box and reveals the gifts, and the second pays the pending claim,
 * finishes its presentation and closes the popup. Each tap hides its own button first, so that it
 * can't be repeated meanwhile.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Calendar;

/// <summary>A gift box that the player opens by hand. It shows a milestone's gifts and pays only through the recorded claim.</summary>
public sealed partial class CalendarGiftBoxUI : CalendarUIBase
{
    const float ButtonDelaySeconds = 0.5f;
    const float OpenSeconds = 1;
    const float GiftIntervalSeconds = 0.3f;
    const float GoldFlightSeconds = 0.8f;
    const int GoldPieces = 15;

    static GiftBoxController Gifts => GiftBoxController.Instance!;

    public void OnClickOpenBoxButton()
    {
        openBoxButton.Object.SetActive(false);
        StartSequence(OpenGiftBox());
    }

    public void OnClickClaimBoxButton()
    {
        claimButton.Object.SetActive(false);
        var hasGold = false;
        // If the claim can't be paid, hasGold stays false and the popup closes without the gold
        // flight or the wait for it.
        if (Gifts.TryClaimPending(out var claim))
        {
            hasGold = claim.Rewards.Exists(static gift => gift is { GiftType: GiftBoxController.GiftTypes.GOLD, GiftCount: > 0 });
            Gifts.FinishPresentation(claim);
        }

        if (hasGold)
            MoneyVirtualController.Instance?.SpawnMoneyVirtualAndSetForCanvas(rewards, GoldPieces);

        Tweens.Later(this, hasGold ? GoldFlightSeconds : 0, () => ChangeActivation(false)).Unscaled().UntilHidden();
    }

    protected override void WhenActive()
    {
        ResetGiftBox();
        OpenPopUpSequence();
        giftBox.Breathe(1.1f);
        Tweens.Later(this, ButtonDelaySeconds, () => ShowButton(openBoxButton)).UntilHidden();
        base.WhenActive();
    }

    static void ShowButton(CandyButton button)
    {
        button.Object.SetActive(true);
        button.Pop(OpeningScale).OnComplete(() => button.Breathe(1.05f));
    }

    IEnumerator<Wait> OpenGiftBox()
    {
        // The recorded claim comes first, so that the box shows what will be paid; without one,
        // the current count decides the gifts.
        var gifts = Gifts.PendingPresentation?.Rewards ?? Gifts.GetGifts(GiftBoxController.CurrentCount);
        yield return giftBox.Open();

        rewards.Show(gifts.Select(static gift => gift.ToReward()));
        // Four tiles start at 0, 0.3, 0.6 and 0.9 s, the last just before the claim button appears
        // at 1 s.
        foreach (var (index, tile) in rewards.Object.Children.Index())
            tile.Pop().After(index * GiftIntervalSeconds);

        yield return OpenSeconds;
        ShowButton(claimButton);
    }

    void ResetGiftBox()
    {
        giftBox.IsOpen = false;
        rewards.Show([]);
        openBoxButton.Object.SetActive(false);
        claimButton.Object.SetActive(false);
    }
}
