using Quenmarsh.Vellacor.Endless;

namespace Player;

/// <summary>
/// Compares what the player gains and loses with what the screen said. Every reward on a reward screen must arrive. Any other change
/// must have been written on or next to a button that was tapped.
/// </summary>
sealed class Ledger
{
    /// <summary>Endless hearts run down while they are read, so their gains are rounded to this.</summary>
    const int SecondsPerMinute = 60;

    readonly WatchedGame game;
    readonly List<ItemReward> changes = [];
    readonly List<ItemReward> owed = [];

    /// <summary>Changes that may happen, such as the price on a tapped button.</summary>
    readonly List<ItemReward> allowed = [];

    readonly List<ItemReward>?[] showing = new List<ItemReward>?[RewardScreens.All.Length];
    readonly List<string> screens = [];
    int[]? holdings;
    (int, long, int) season;
    float refillSeconds;
    DateTime lastFrame;
    string lastScreen = "";

    public Ledger(WatchedGame game)
    {
        this.game = game;
        game.Game.FrameEnded += Watch;
        game.Tapping += OnTapping;
        game.BuyingSlot += OnBuyingSlot;
    }

    /// <summary>Raised with each change of gold and the screen of the last tap.</summary>
    public event Action<int, string>? GoldChanged;

    public int CheckedChanges { get; private set; }

    /// <summary>Call it while the player is on the board, when every reward has been shown and paid.</summary>
    public void Settle()
    {
        CheckedChanges += changes.Count;
        foreach (var item in changes.Concat(owed).Select(static entry => entry.Item).Distinct().ToList())
            Settle(item);

        changes.Clear();
        owed.Clear();
        allowed.Clear();
        screens.Clear();
    }

    static List<int> AmountsOf(List<ItemReward> entries, ItemName item) => [.. entries.Where(entry => entry.Item == item).Select(static entry => entry.Amount)];

    void Settle(ItemName item)
    {
        var (changed, shown, possible) = (AmountsOf(changes, item), AmountsOf(owed, item), AmountsOf(allowed, item));
        if (changed.Sum() == shown.Sum())
            return;

        changed.RemoveAll(shown.Remove);
        changed.RemoveAll(possible.Remove);
        if (changed.Sum() != shown.Sum())
        {
            game.Fail($"{Holdings.NameOf(item)} changed by [{string.Join(' ', changed)}] but [{string.Join(' ', shown)}] was shown, "
                + $"at level {PlayedGame.Level} on {string.Join(", ", screens.Distinct())}");
        }
    }

    void Watch()
    {
        if (!WatchedGame.IsLoaded)
            return;

        var now = Holdings.Read();
        for (var i = 0; holdings is not null && i < now.Length; i++)
        {
            if (now[i] != holdings[i])
                Record(Holdings.Items[i], holdings[i], now[i]);
        }

        (holdings, season, lastFrame) = (now, Holdings.Season, game.Game.Host.Utc);
        refillSeconds = HeartController.Instance!.GetRemainingTimeToGiveHeart();
        for (var i = 0; i < showing.Length; i++)
            ReadRewardScreen(i);
    }

    /// <summary>The last reading counts, as amounts count up and can be doubled.</summary>
    void ReadRewardScreen(int index)
    {
        var rewards = RewardScreens.All[index].Read();
        if (rewards is null && showing[index] is { } last)
        {
            owed.AddRange(last.Where(static reward => reward.Amount > 0));
            screens.Add(RewardScreens.All[index].Name);
            game.Trace($"shown: {string.Join(", ", last.Select(static reward => $"{reward.Amount} {Holdings.NameOf(reward.Item)}"))}");
        }

        showing[index] = rewards is [] ? showing[index] : rewards;
    }

    void Record(ItemName item, int before, int after)
    {
        var change = item == ItemName.heart_with_second ? SecondsPerMinute * (int)Math.Round((after - before) / (double)SecondsPerMinute) : after - before;
        var isNewSeason = item is Holdings.Cards or ItemName.star && season != Holdings.Season;
        if (isNewSeason || (item == ItemName.heart_with_second && change <= 0) || (item == ItemName.heart && IsRefill(change)))
            return;

        changes.Add(new ItemReward(item, change));
        game.Trace($"{Holdings.NameOf(item)} {change:+0;-0} to {after}");
        if (item == ItemName.money)
            GoldChanged?.Invoke(change, lastScreen);
    }

    /// <summary>Hearts come back when their timer has run out, and with endless hearts.</summary>
    bool IsRefill(int change)
    {
        const int RefillPeriodSeconds = 1800;
        const int ToleranceSeconds = 5;
        var hearts = HeartController.Instance!;
        var overdue = (game.Game.Host.Utc - lastFrame).TotalSeconds - refillSeconds + ToleranceSeconds;
        var wasEndless = holdings![Array.IndexOf(Holdings.Items, ItemName.heart_with_second)] > 0;
        return change > 0 && hearts.currentHeartAmount <= hearts.GetMaxHeartAmount()
            && (hearts.isEndlessHeartActive || wasEndless || change <= Math.Ceiling(overdue / RefillPeriodSeconds));
    }

    void OnTapping(Tappable button)
    {
        if (button.Is<Quenmarsh.Vellacor.Endless.Ads.PlaceholderAdCard>() || button.Is<Services.TestStoreSheet>())
            return;

        screens.Add(lastScreen = button.ScreenName);
        if (button.Object.Get<BoosterButtonBase>() is { } booster)
            allowed.Add(new ItemReward(BoosterInfo.Of(booster.BoosterType).Item, -1));
        else if (button.Is<SectionedPanel>() && !button.IsClose)
            allowed.Add(new ItemReward(ItemName.heart, -1));

        allowed.Add(new ItemReward(ItemName.money, -button.GoldPrice));
        allowed.AddRange(ShownAmounts.Around(button.Object));
    }

    void OnBuyingSlot(SceneObject slot)
    {
        lastScreen = "Slot";
        allowed.AddRange(slot.AllInChildren<Label>(hidden: false).Select(static label => new ItemReward(ItemName.money, -ShownAmounts.Parse(label.Text))));
    }
}
