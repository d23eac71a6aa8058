/*
 * Runs the gift box screen as two timed sequences with a claim between them. Activation clears the
 * claim flag and starts CreateGiftBox, which ends by showing the open button. A tap claims the
 * gifts first and only then starts OpenGiftBox, so the grant does not depend on the animation
 * reaching its end. That sequence closes the panel, and deactivation destroys the gift items. The
 * caller sets the spawn position and call location beforehand; both keep their values until set
 * again.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The gift box screen: the box grows in, the player opens it, and its gifts are granted at once.</summary>
public sealed partial class GiftBoxUI : QueuedPanel
{
    const float StartScale = 0.35f;
    const float AppearDelaySeconds = 0.1f;
    const float GrowDelaySeconds = 0.5f;
    const float GrowSeconds = 1;
    const float ButtonDelaySeconds = 1;
    const float GiftIntervalSeconds = 0.1f;
    const float ShowGiftsSeconds = 2;
    const float CollectSeconds = 0.3f;
    const int GoldPieces = 15;

    readonly List<GiftItem> items = [];
    IPlaced? giftBoxFirstSpawnPosition;
    string giftBoxCallLocation = "";
    bool isGiftClaimed;

    public static GiftBoxUI? Instance => The<GiftBoxUI>();

    public override bool IsFullScreen => true;

    static GiftBoxManager Manager => GiftBoxManager.Instance!;

    public void SetGiftBoxSpawnPosition(IPlaced? position) => giftBoxFirstSpawnPosition = position;

    public void SetGiftBoxCallLocation(string location) => giftBoxCallLocation = location;

    public void OnClickOpenButton()
    {
        if (isGiftClaimed)
            return;

        openBoxButton.Object.SetActive(false);
        // The list is read before the claim runs its handlers, so a handler that gives the manager
        // another list does not change what is shown. Gifts without a product are claimed too, but
        // get no item on the screen.
        var gifts = Manager.CurrentGiftList;
        ClaimGifts();
        StartSequence(OpenGiftBox(gifts.FindAll(static gift => gift.ToReward().Product is not null)));
    }

    public void ClaimGifts()
    {
        if (isGiftClaimed)
            return;

        // Set before the handlers run, so a handler that calls back into ClaimGifts returns at
        // once and nothing is claimed twice. The event carries a new list, and the save comes
        // after both notifications.
        isGiftClaimed = true;
        Manager.OnGiftClaimed?.Invoke();
        EventTypesGifts.GIFTS_CLAIMED.Raise(new GiftsCalimedParamaters([.. Manager.CurrentGiftList], giftBoxCallLocation));
        SaveLoadController.Instance?.SaveGameData();
    }

    protected override void WhenActive()
    {
        isGiftClaimed = false;
        StartSequence(CreateGiftBox());
        base.WhenActive();
    }

    protected override void WhenInactive()
    {
        ResetGiftBox();
        base.WhenInactive();
    }

    /// <summary>
    /// At normal speed the button appears after 0.1 + 0.5 + 1 + 1 = 2.6 seconds.
    /// </summary>
    IEnumerator<Wait> CreateGiftBox()
    {
        ResetGiftBox();
        yield return AppearDelaySeconds;
        ShowBox(GiftBoxManager.GetGiftBoxSpriteByLevelIndex(Manager.LastGiftIndex));
        giftBox.Object.Transform.Scale = new Vector3(StartScale);
        // Without a spawn position the box starts in the middle of the screen.
        giftBox.Object.Transform.Position = new Vector3(giftBoxFirstSpawnPosition?.MiddleOnScreen() ?? Screen.Size / 2, 0);
        yield return Wait.Unscaled(GrowDelaySeconds);
        // The slide is not waited for, so it runs together with the scaling below, which takes
        // equally long.
        giftBox.SlideTo(boxPosition, GrowSeconds);
        yield return giftBox.ScaleTo(1, GrowSeconds).With(Ease.OutBack, Motions.Overshoot);
        giftBox.Breathe(1.05f);
        yield return Wait.Unscaled(ButtonDelaySeconds);
        openBoxButton.Object.SetActive(true);
        openBoxButton.Pop();
    }

    IEnumerator<Wait> OpenGiftBox(List<GiftInfos> gifts)
    {
        AudioEnum.ChestOpen.Raise(new ChestOpenAudioEventData(0));
        ShowBox(GiftBoxManager.GetGiftBoxOpenedSpriteByLevelIndex(Manager.LastGiftIndex));
        giftBox.Pop(from: 0.5f);
        Particles.PlayOnce(giftBox, Effects.Sparkles);
        foreach (var (index, gift) in gifts.Index())
            CreateGift(gift, GiftPosition(index, gifts.Count), index * GiftIntervalSeconds);

        // The last gift starts at index * 0.1 seconds and moves for 0.5, so up to 16 gifts have
        // arrived when these 2 seconds end.
        yield return ShowGiftsSeconds;
        CollectAllGift();
        yield return CollectSeconds;
        ChangeActivation(false);
    }

    void CreateGift(GiftInfos gift, Vector2 targetPosition, float createTime)
    {
        var item = Object.AddChild("Gift").Add<GiftItem>();
        item.Object.Transform.AnchoredPosition = boxPosition;
        item.SetValues(targetPosition, gift.GiftAmount, createTime, gift.GiftType);
        items.Add(item);
    }

    /// <summary>
    /// Gold sends coin pieces out from its item, which shrinks where it stands; other gifts slide
    /// away while they shrink. Both take CollectSeconds, the time OpenGiftBox waits before it
    /// closes the panel.
    /// </summary>
    void CollectAllGift()
    {
        foreach (var item in items)
        {
            if (item.CurrentGiftType == GiftBoxManager.GiftTypes.gold)
                MoneyVirtualController.Instance?.SpawnMoneyVirtualAndSetForCanvas(item, GoldPieces);
            else
                item.SlideTo(collectPosition, CollectSeconds);

            item.ScaleTo(0, CollectSeconds);
        }
    }

    /// <summary>
    /// Runs on showing and on hiding, so an opening that was cut short leaves no items behind for
    /// the next one.
    /// </summary>
    void ResetGiftBox()
    {
        items.ForEach(static item => item.Object.Destroy());
        items.Clear();
        giftBox.Object.SetActive(false);
        openBoxButton.Object.SetActive(false);
    }
}
