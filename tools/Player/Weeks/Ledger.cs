using Quenmarsh.Collection;
using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>
/// Compares what the player gains and loses with what the screen said. Every reward on a reward screen must arrive. Any other change
/// must have been written on or next to a button that was tapped.
/// </summary>
sealed class Ledger
{
    /// <summary>How many levels a screen may wait for its turn at home.</summary>
    const int MaxLevelsLate = 3;

    /// <summary>How long the hearts may take to follow a jump of the clock.</summary>
    const double ClockSeconds = 5;

    /// <summary>How long recovery may take after a start to pay what was interrupted. It shows that at home.</summary>
    const double RecoverySeconds = 3;

    static readonly int cards = Array.IndexOf(Holdings.Items, Holdings.Cards);
    static readonly int stars = Array.IndexOf(Holdings.Items, ItemName.star);
    static readonly int endlessHearts = Array.IndexOf(Holdings.Items, ItemName.heart_with_second);

    readonly WatchedGame game;
    readonly List<ItemReward> changes = [];
    readonly List<ItemReward> owed = [];

    /// <summary>Changes that may happen, such as the price on a tapped button.</summary>
    readonly List<ItemReward> allowed = [];

    /// <summary>Gains shortly before the program ended, and of the recovery after it.</summary>
    readonly List<ItemReward> interrupted = [];

    /// <summary>Stars that arrived in the frame in which others were spent, since the last settlement.</summary>
    readonly List<ItemReward> gainsWithPrice = [];

    /// <summary>Those of them that haven't been shown yet. Their screen may follow at the next visit home.</summary>
    readonly List<ItemReward> paidUnseen = [];

    readonly List<ItemReward>?[] showing = new List<ItemReward>?[RewardScreens.All.Length];
    readonly List<string> screens = [];
    readonly HashSet<ItemName> challengeGifts = [];
    readonly RecentHoldings recent = new();

    /// <summary>What each season's album held last. The game leaves a season with a wrong clock, and comes back to it.</summary>
    readonly Dictionary<(int, long, int), (int Cards, int Stars, int Drawn)> albums = [];

    /// <summary>The level at which each unopened pack was shown.</summary>
    readonly List<int> waitingPacks = [];

    /// <summary>When the next heart is due by the clock. The game's timer stands still during ads, and catches up at a restart.</summary>
    DateTime refillDue;

    /// <summary>When the hearts last were endless. They are full afterwards.</summary>
    double lastEndless = double.MinValue;

    int paidUnseenLevel;
    int openedPacks;

    /// <summary>The numbers of changes and opened packs before the present frame.</summary>
    (int Changes, int Packs) beforeFrame;

    int[]? holdings;
    int maxHearts;
    bool isRestarting;
    bool hasClockMoved;
    double lastClockMove = double.MinValue;
    double lastRestart = double.MinValue;

    /// <summary>When other progress was installed.</summary>
    double lastInstallation = double.MinValue;

    int pendingGold;
    string lastScreen = "";

    /// <summary>The factor on the level reward's button that was tapped last.</summary>
    int multiplier = 1;

    public Ledger(WatchedGame game)
    {
        this.game = game;
        game.Game.FrameEnded += Watch;
        game.Tapping += OnTapping;
        game.BuyingSlot += OnBuyingSlot;
        game.Ending += OnEnding;
    }

    /// <summary>Raised with each change of gold and the open screen, or that of the last tap.</summary>
    public event Action<int, string>? GoldChanged;

    public int CheckedChanges { get; private set; }

    string Source => GameStateManager.IsInChallenge ? "Calendar"
        : UIShowController.Instance?.GetCurrentShowingUI() is Component { Object.IsActive: true } panel ? panel.GetType().Name : lastScreen;

    /// <summary>Call it while the player is on the board, when every reward has been shown and paid.</summary>
    public void Settle()
    {
        CheckedChanges += changes.Count;
        SettlePacks();
        foreach (var item in changes.Concat(owed).Select(static entry => entry.Item).Distinct().ToList())
            Settle(item);

        changes.Clear();
        owed.Clear();
        allowed.Clear();
        interrupted.Clear();
        gainsWithPrice.Clear();
        screens.Clear();
        if (PlayedGame.Level > paidUnseenLevel + MaxLevelsLate)
            paidUnseen.Clear();
    }

    /// <summary>Call it after a jump of the clock, which may end endless hearts and a golden pass or bring them back.</summary>
    public void NoteClock() => (hasClockMoved, lastClockMove) = (true, game.PlayedSeconds);

    /// <summary>Call it in the frame in which the game has joined the album of another device. Its cards are shown there.</summary>
    public void NoteAlbum()
    {
        allowed.AddRange(changes.Skip(beforeFrame.Changes).Where(static change => change.Item is Holdings.Cards or ItemName.star));
        openedPacks = beforeFrame.Packs;
    }

    /// <summary>Starts over after other progress was installed.</summary>
    public void Forget()
    {
        List<ItemReward>[] all = [changes, owed, allowed, interrupted, paidUnseen];
        Array.ForEach(all, static list => list.Clear());
        waitingPacks.Clear();
        albums.Clear();
        challengeGifts.Clear();
        recent.Clear();
        Array.Clear(showing);
        (holdings, isRestarting, openedPacks, multiplier, lastInstallation) = (null, false, 0, 1, game.PlayedSeconds);
    }

    static List<int> AmountsOf(List<ItemReward> entries, ItemName item) => [.. entries.Where(entry => entry.Item == item).Select(static entry => entry.Amount)];

    /// <summary>Packs wait for a free home page, so they may open a few levels after they were shown.</summary>
    void SettlePacks()
    {
        var shown = owed.RemoveAll(static reward => reward.Item == Holdings.Packs);
        waitingPacks.AddRange(Enumerable.Repeat(PlayedGame.Level, shown));
        waitingPacks.RemoveRange(0, Math.Min(openedPacks, waitingPacks.Count));
        openedPacks = 0;
        if (waitingPacks is [var level, ..] && PlayedGame.Level > level + MaxLevelsLate)
            game.Fail($"a pack that was shown at level {level} never opened");
    }

    void Settle(ItemName item)
    {
        var (changed, shown, possible) = (AmountsOf(changes, item), AmountsOf(owed, item), AmountsOf(allowed, item));
        if (changed.Sum() == shown.Sum())
            return;

        changed.RemoveAll(shown.Remove);
        shown.RemoveAll(amount => paidUnseen.Remove(new ItemReward(item, amount)));
        foreach (var gain in interrupted.Where(gain => gain.Item == item && changed.Remove(gain.Amount)))
        {
            paidUnseen.Add(gain);
            paidUnseenLevel = PlayedGame.Level;
        }

        // Last, so that a gain whose screen is still to come isn't taken for an allowed change of the same amount.
        changed.RemoveAll(possible.Remove);
        var difference = changed.Sum() - shown.Sum();

        // A price and a gain can fall into one frame.
        if (difference != 0 && !possible.Contains(difference))
        {
            game.Fail($"{Holdings.NameOf(item)} changed by [{string.Join(' ', changed)}] but [{string.Join(' ', shown)}] was shown, "
                + $"at level {PlayedGame.Level} on {string.Join(", ", screens.Distinct())}");
        }
    }

    void Watch()
    {
        if (!WatchedGame.IsLoaded)
            return;

        beforeFrame = (changes.Count, openedPacks);
        var now = Holdings.Read();
        if (isRestarting)
            AllowForRestart(now);

        var album = albums.GetValueOrDefault(Holdings.Season);
        if (holdings is not null)
        {
            (holdings[cards], holdings[stars]) = (album.Cards, album.Stars);
            if (hasClockMoved)
                holdings[endlessHearts] = now[endlessHearts];
        }

        hasClockMoved = false;
        for (var i = 0; holdings is not null && i < now.Length; i++)
        {
            if (now[i] != holdings[i])
                Record(Holdings.Items[i], holdings[i], now[i]);
        }

        WatchRefillTimer();
        if (now[endlessHearts] > 0)
            lastEndless = game.PlayedSeconds;

        (holdings, maxHearts) = (now, HeartController.Instance!.GetMaxHeartAmount());
        openedPacks += Holdings.DrawnCards > album.Drawn ? 1 : 0;
        albums[Holdings.Season] = (now[cards], now[stars], Holdings.DrawnCards);
        pendingGold = PlayedGame.Money - now[0];
        recent.Add(game.PlayedSeconds, now);
        for (var i = 0; i < showing.Length; i++)
            ReadRewardScreen(i);
    }

    void WatchRefillTimer()
    {
        var hearts = HeartController.Instance!;
        var due = game.Game.Host.Utc.AddSeconds(hearts.GetRemainingTimeToGiveHeart());
        var hasChanged = hearts.currentHeartAmount != holdings?[Array.IndexOf(Holdings.Items, ItemName.heart)];
        if (hasChanged || hearts.IsHeartFull || due < refillDue)
            refillDue = due;
    }

    /// <summary>The last reading counts, as amounts count up and can be doubled.</summary>
    void ReadRewardScreen(int index)
    {
        var rewards = RewardScreens.All[index].Read();
        if (rewards is null && showing[index] is { } last)
        {
            owed.AddRange(last.Where(static reward => reward.Amount > 0).Select(reward => reward with { Amount = multiplier * reward.Amount }));
            multiplier = 1;
            screens.Add(RewardScreens.All[index].Name);
            game.Trace($"shown: {string.Join(", ", last.Select(static reward => $"{reward.Amount} {Holdings.NameOf(reward.Item)}"))}");
        }

        showing[index] = rewards is [] ? showing[index] : rewards;
    }

    void Record(ItemName item, int before, int after)
    {
        var change = Holdings.Change(item, before, after);
        if ((item == ItemName.heart_with_second && change <= 0) || (item == ItemName.heart && IsRefill(change)))
            return;

        var followsClock = game.PlayedSeconds < lastClockMove + ClockSeconds;
        if (IsUnlockGift(item, change) || (item == ItemName.heart && (followsClock || IsGoldenPass(before, after))))
            allowed.Add(new ItemReward(item, change));

        // Endless hearts that wait for their time because of a wrong clock begin by themselves. If they come from a device whose clock is ahead,
        // what was played until that time is there again.
        var isPlayGivenBack = Math.Abs(after - before - (game.PlayedSeconds - lastInstallation)) < ClockSeconds;
        if (item == ItemName.heart_with_second && (lastClockMove > 0 || isPlayGivenBack))
            allowed.Add(new ItemReward(item, change));

        // A chest takes its price and opens its pack in one frame.
        if (item == ItemName.star && allowed.FindIndex(price => price.Item == item && price.Amount < change && change < 0) is >= 0 and var chest)
        {
            var gain = new ItemReward(item, change - allowed[chest].Amount);
            gainsWithPrice.Add(gain);
            changes.AddRange([allowed[chest], gain]);
        }
        else
        {
            changes.Add(new ItemReward(item, change));
        }

        if (change > 0 && game.PlayedSeconds < lastRestart + RecoverySeconds)
            interrupted.Add(new ItemReward(item, change));

        game.Trace($"{Holdings.NameOf(item)} {change:+0;-0} to {after}");
        if (item == ItemName.money)
            GoldChanged?.Invoke(change, Source);
    }

    /// <summary>A booster arrives with one free use, which its popup shows without a number. The first challenge brings one more.</summary>
    bool IsUnlockGift(ItemName item, int change) =>
        change == 1 && Array.Find(BoosterInfo.All, booster => booster.Item == item) is { } gift
        && (gift.UnlockStage() == PlayedGame.Level || (ChallengeModeUI.Shown is { Object.IsActive: true } && challengeGifts.Add(item)));

    /// <summary>The golden pass fills the hearts up to its own maximum, and takes those above the usual one away when it ends.</summary>
    bool IsGoldenPass(int before, int after)
    {
        var max = HeartController.Instance!.GetMaxHeartAmount();
        return after == max && (before > max || max > maxHearts);
    }

    /// <summary>Hearts come back when their timer has run out, and with endless hearts.</summary>
    bool IsRefill(int change)
    {
        const int RefillPeriodSeconds = 1800;
        const int ToleranceSeconds = 5;
        const int EndlessToleranceSeconds = 2;
        var hearts = HeartController.Instance!;
        var overdue = (game.Game.Host.Utc - refillDue).TotalSeconds + ToleranceSeconds;
        var wasEndless = game.PlayedSeconds - lastEndless < EndlessToleranceSeconds;
        return change > 0 && hearts.currentHeartAmount <= hearts.GetMaxHeartAmount()
            && (hearts.isEndlessHeartActive || wasEndless || change <= Math.Ceiling(overdue / RefillPeriodSeconds));
    }

    void OnTapping(Tappable button)
    {
        multiplier = button.Is<CheckPointPanel>() ? button.Multiplier : 1;
        if (button.Is<Quenmarsh.Vellacor.Endless.Ads.PlaceholderAdCard>() || button.Is<Services.TestStoreSheet>())
            return;

        screens.Add(lastScreen = button.ScreenName);
        if (button.Is<SlotRentable>())
            allowed.Add(new ItemReward(ItemName.rent, -1));
        else if (button.Object.GetInParents<BoosterButtonBase>() is { } booster)
            allowed.Add(new ItemReward(BoosterInfo.Of(booster.BoosterType).Item, -1));
        else if (button.Is<CollectionChestItem>())
            allowed.Add(new ItemReward(ItemName.star, -ShownAmounts.Parse(button.Text)));
        else if (button.Is<SectionedPanel>() && !button.IsClose)
            allowed.Add(new ItemReward(ItemName.heart, -1));

        allowed.Add(new ItemReward(ItemName.money, -button.GoldPrice));
        allowed.AddRange(ShownAmounts.Around(button.Object));
    }

    /// <summary>Most claims pay first and show afterwards, so their screen may come late or never.</summary>
    void OnEnding()
    {
        isRestarting = true;
        interrupted.AddRange([.. recent.Gains(), .. gainsWithPrice]);
        gainsWithPrice.Clear();

        // Level rewards count up, so the last reading may be short. Their gold is pending or already paid.
        Array.Clear(showing, 0, RewardScreens.PaidAtEnd);
        multiplier = 1;
    }

    void AllowForRestart(int[] now)
    {
        (isRestarting, lastRestart, lastScreen) = (false, game.PlayedSeconds, "Restart");

        // Endless hearts from a wrong clock are used up by play, which a kill takes back.
        if (lastClockMove > 0 && holdings is not null)
            allowed.Add(new ItemReward(ItemName.heart_with_second, Holdings.Change(ItemName.heart_with_second, holdings[endlessHearts], now[endlessHearts])));

        if (recent.HasProgressGoneBack)
        {
            // The gold goes back with the progress, and is earned again.
            var rollbacks = recent.Rollbacks(now).ToLookup(static change => change.Item == ItemName.money);
            owed.AddRange(rollbacks[true]);
            allowed.AddRange(rollbacks[false]);
            return;
        }

        // Spending may be undone, and a challenge's gift that is lost is given again.
        allowed.AddRange(recent.Rollbacks(now).Where(change => change.Amount > 0 || (change.Amount == -1 && challengeGifts.Remove(change.Item))));
        if (pendingGold > 0)
            owed.Add(new ItemReward(ItemName.money, pendingGold));
    }

    void OnBuyingSlot(SceneObject slot)
    {
        lastScreen = "Slot";
        allowed.AddRange(ShownAmounts.PricesOnLid(slot).Select(static price => new ItemReward(ItemName.money, -price)));
    }
}
