/*
 * Plays reward popups, gift boxes and waiting packs in a running level, and checks that a reward
 * reaches the player's stocks exactly once or, where it was already granted, not at all. The tests
 * share one level that starts with 100 gold, so 250 gold and 3 hammers must end as (350, 3). Most
 * tests raise a reward, claim it by back press, tap or clearing, and then interrupt the game or
 * its saving. Stocks and Popup look up the live singletons on each read, so they can still be used
 * after a kill.
 */
using GiftBox.Common;
using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.Vellacor.Endless.GiftBoxManager;

namespace Game.Tests.LiveOps;

public sealed class RewardPopupTests : IDisposable
{
    /// <summary>
    /// xUnit builds a new instance of the class for each case, so no case sees the gold,
    /// preferences or popups of another.
    /// </summary>
    readonly PlayedLevel level = new(new PreparedSave(9, Gold: 100));

    static (int Gold, int Hammers) Stocks => (GetSetPlayerDataValues.GetMoney(), HammerBoosterController.Instance!.Stock);

    static GiveRewardPopup Popup => GiveRewardPopup.Instance!;

    /// <param name="secondsAfterClaim">Negative for a kill before the claim.</param>
    [Theory]
    [InlineData(-1)]
    [InlineData(0.1f)]
    [InlineData(6)]
    public void A_reward_is_paid_once_whenever_the_game_is_killed(float secondsAfterClaim)
    {
        // With -1 the claim is skipped and the kill hits an open popup, which must pay all the
        // same. With 0.1 it comes just after the back press, and with 6 the animation has had
        // ample time to end.
        ShowGoldAndHammers();
        if (secondsAfterClaim >= 0)
        {
            level.PressBack();
            level.Advance(secondsAfterClaim);
        }

        level.Kill();
        Assert.Equal((350, 3), Stocks);
        // The second kill shows that the payment left nothing behind that would pay again: a
        // repeat would give 600 gold.
        level.Kill();
        Assert.Equal((350, 3), Stocks);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_reward_claimed_while_the_preferences_fail_is_paid_once(bool isKilled)
    {
        ShowGoldAndHammers();
        // A folder that bears the name of the temporary file makes it impossible to write that
        // file, so preferences can't be stored until the folder is deleted.
        var blocker = Directory.CreateDirectory(Path.Combine(level.Host.Folder, "preferences.json.tmp"));
        level.PressBack();
        level.Advance(6);
        // This kill must come before the folder is deleted, so that the game ends while its
        // preferences still can't be written.
        if (isKilled)
            level.Game.Kill();

        blocker.Delete();
        level.Advance(2);
        Assert.Equal((350, 3), Stocks);
        level.Kill();
        level.IgnoreErrors();
        Assert.Equal((350, 3), Stocks);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_payment_whose_save_failed_neither_repeats_nor_loses_the_next_reward(bool isNextClaimed)
    {
        var hammers = new ItemReward(ItemName.hammer, 3);
        GiveRewardPopUpRegistry.SetRewardPopUp([new ItemReward(ItemName.money, 250)], null);
        Popup.DrawRewards();
        // Clearing the popup pays the 250 gold while saves go through the failing files. The
        // ordinary facade must be back before SaveGameData, or the later kill would test a second
        // failed save instead.
        SaveLoadController.Instance!.Facade = new(files: new FailingFiles(1));
        Popup.ClearRewards();
        SaveLoadController.Instance.Facade = new();
        SaveLoadController.Instance.SaveGameData();

        GiveRewardPopUpRegistry.SetRewardPopUp([hammers], () => hammers.Grant());
        // If the hammers stay unclaimed, this record is what brings them back after the kill. It
        // must be accepted although the save of the payment before it failed.
        Assert.True(Popup.SaveConfiguredRewardsForRecovery());
        if (isNextClaimed)
        {
            level.Advance(6);
            level.PressBack();
            Assert.Equal((350, 3), Stocks);
        }

        level.Kill();
        level.IgnoreErrors();
        Assert.Equal((350, 3), Stocks);
    }

    [Fact]
    public void Granted_rewards_show_one_request_after_another_and_pay_nothing()
    {
        List<int> completed = [];
        var goldSounds = 0;
        AudioEventManager.Instance!.Subscribe(AudioEnum.MoneySpawn, _ => goldSounds++);
        GiveRewardPopup.ShowGranted([new(ItemName.money, 250)], () => completed.Add(1));
        GiveRewardPopup.ShowGranted([new(ItemName.hammer, 1), new(ItemName.heart_with_second, 900)], () => completed.Add(2), showChest: false);
        // Each round allows one tap and waits for one more completion, so the second request can't
        // finish along with the first.
        for (var count = 1; count <= 2; count++)
        {
            level.Advance(1.5f);
            level.Tap(Popup);
            Assert.True(level.Game.AdvanceUntil(() => completed.Count == count));
        }

        Assert.Equal([1, 2], completed);
        // Only the first request holds gold; the hammer and the heart of the second must not play
        // its sound.
        Assert.Equal(1, goldSounds);
        Assert.Equal(((100, 0), false), (Stocks, GiveRewardPopup.IsShowing));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void After_a_claim_the_rewards_fly_without_another_tap(bool wereSeen)
    {
        var completed = 0;
        List<ItemReward> rewards = [new(ItemName.money, 250), new(ItemName.hammer, 1)];
        // Rewards already seen start flying at once. Those not yet seen are shown first and then
        // fly by themselves, because they count as claimed.
        if (wereSeen)
            GiveRewardPopup.FlyGranted(rewards, () => completed++);
        else
            GiveRewardPopup.ShowGranted(rewards, () => completed++, isClaimed: true);

        // One second tells the two ways apart: seen rewards are in flight, the others are not, and
        // neither has completed.
        level.Advance(1);
        Assert.Equal((wereSeen, 0), (GiveRewardPopup.IsFlying, completed));

        level.Advance(6);
        Assert.Equal((1, false), (completed, GiveRewardPopup.IsShowing));
    }

    [Fact]
    public void A_gift_box_pays_when_opened_and_frees_the_home_page()
    {
        var claims = 0;
        Instance!.GiveGifts([new(GiftTypes.gold, 40), new(GiftTypes.hammer, 2)], "test", null, () => claims++, GiftFrom.Undefined);
        level.Tap("OPEN");

        // The home page counts as free only when its pipeline can skip, so the stocks are read
        // after the whole gift sequence: 100 + 40 gold and 2 hammers.
        Assert.True(level.Game.AdvanceUntil(static () => MainPageEventPipelineManager.Instance!.CanSkip));
        Assert.Equal(((140, 2), 1), (Stocks, claims));
    }

    [Fact]
    public void Waiting_packs_open_when_the_home_page_is_free_and_leave_once_delivered()
    {
        var queue = new LiveOpsCollectionPackQueue("Sample");
        var receiver = new Receiver();
        Assert.True(queue.Enqueue("run", "win", [ItemName.pack_brown], ["win:pack:0"]));
        // The same delivery id again is accepted but not stored twice, so a caller can repeat a
        // request without doubling the pack.
        Assert.True(queue.Enqueue("run", "win", [ItemName.pack_brown], ["win:pack:0"]));
        Assert.Single(Json.Read<PendingCollectionPackStoreData>(Preferences.GetText("Sample_PendingCollectionPacks"))!.entries[0].itemNames);

        // The packs wait in the preferences until there is a receiver; the next tick hands them
        // over and removes the stored entry.
        queue.Receiver = receiver;
        queue.Tick();
        Assert.Single(receiver.Delivered);
        Assert.False(Preferences.Has("Sample_PendingCollectionPacks"));
    }

    public void Dispose() => level.Dispose();

    void ShowGoldAndHammers()
    {
        var hammers = new ItemReward(ItemName.hammer, 3);
        // The callback grants only the hammers, so the 250 gold has to come from the popup itself.
        // A test that ends with 350 gold and 3 hammers has therefore seen both ways of paying.
        GiveRewardPopUpRegistry.SetRewardPopUp([new ItemReward(ItemName.money, 250), hammers], () => hammers.Grant(), callClaimAfterAnimation: true);
        Popup.DrawRewards();
        level.Advance(1);
    }

    sealed class Receiver : IPackReceiver
    {
        public List<string> Delivered { get; } = [];

        public bool IsPackVisible => true;

        public bool CanAcceptPackSequence => true;

        public bool HasPackDelivery(string deliveryId) => Delivered.Contains(deliveryId);

        public void GrantPack(ItemName pack) { }

        public void OpenWaitingPacks(List<ItemName> packs, List<string> deliveryIds, string source, Action onSequenceClosed, Action onPackPersisted)
        {
            // The ids are noted before the callbacks run, so HasPackDelivery already answers true
            // if the queue asks from within them.
            Delivered.AddRange(deliveryIds);
            onPackPersisted();
            onSequenceClosed();
        }
    }
}
