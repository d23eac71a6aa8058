using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Rewards that are shown but not claimed yet, kept under a preference key. What is left at the next start is granted then.
/// </summary>
/// <remarks>
/// The list is in the preferences, but gold and boosters are in the main save. So a payment first notes the save's revision: a
/// newer save at the next start proves that the payment reached the disk. A payment waits while its note can't be written, or while the
/// payment before it is unsaved.
/// </remarks>
public sealed class RecoveryList : Component
{
    /// <summary>The entries that an open screen is going to pay.</summary>
    readonly List<ItemReward> held = [];

    readonly Queue<(IReadOnlyList<ItemReward> Rewards, Action Pay)> postponed = [];

    /// <summary>The entries of a payment that no save holds yet; null if there is no such payment.</summary>
    List<ItemReward>? unsaved;

    string? purchaseName;
    string paymentKey = "";
    Stored<GiveRewardPopupRewardsSerializable> list = null!;
    Stored<Payment> payment = null!;
    ClaimRecovery retries = null!;

    /// <summary>Called with what an ended game has left, once it is granted.</summary>
    public Action<IReadOnlyList<ItemReward>>? Recovered { get; set; }

    public List<ItemReward> Entries => ToRewards(list.Value.Rewards);

    static long SaveRevision => GlobalVariables.GameData?.SaveRevision ?? 0;

    /// <summary>The preference that notes a payment until the main save has it.</summary>
    public static string PaymentKeyOf(string key) => $"{key}_Payment";

    /// <param name="purchaseName">Names the payments in reports and in the device's note. Null for rewards that were reported and noted when they were added.</param>
    public static RecoveryList Install(Scene scene, string key, string? purchaseName = null)
    {
        var recovery = scene.Add<RecoveryList>();
        recovery.purchaseName = purchaseName;
        recovery.list = new(key, static stored => IsValid(stored.Rewards));
        recovery.paymentKey = PaymentKeyOf(key);
        recovery.payment = new(recovery.paymentKey, static stored => IsValid(stored.Remaining));
        recovery.retries = ClaimRecovery.Install(scene, recovery.ClaimLeftOver);
        return recovery;
    }

    /// <summary>Stores rewards until they are paid. Returns false if they couldn't be written.</summary>
    /// <param name="instead">Earlier entries that these replace.</param>
    public bool Add(IReadOnlyList<ItemReward> rewards, IReadOnlyList<ItemReward>? instead = null)
    {
        Remove(held, instead ?? []);
        held.AddRange(rewards);
        return Write([.. Remove(Entries, instead ?? []), .. rewards]);
    }

    /// <summary>
    /// Runs <paramref name="pay"/>, saves, and takes the rewards off the list. A kill at any point pays them once. While the disk
    /// fails, the payment is postponed and tried again every second.
    /// </summary>
    public void Settle(IReadOnlyList<ItemReward> rewards, Action pay)
    {
        if (TryPay(rewards, pay))
            return;

        postponed.Enqueue((rewards, pay));
        retries.Enabled = true;
    }

    /// <summary>Grants the entries that no open screen holds, keeping those that can't be granted yet. False while it has to wait.</summary>
    public bool ClaimLeftOver()
    {
        if (!RewardClaimGuard.CanDeliver || HeartController.Instance is { IsReadyForRewards: false })
            return false;

        // Each leaves the queue before it runs, so that one that throws isn't paid again.
        for (var count = postponed.Count; count > 0 && postponed.TryDequeue(out var next); count--)
            Settle(next.Rewards, next.Pay);

        if (postponed.Count > 0 || !TrySavePayment())
            return false;

        var due = Remove(Entries, held).FindAll(static reward => reward.IsPack ? reward.IsVisible : reward.CanGrant || reward.Product is null);
        held.AddRange(due);
        Settle(due, () =>
        {
            due.ForEach(Grant);
            Recovered?.Invoke(due);
            if (purchaseName is not null)
                EventMission.SendEarned(purchaseName, due.Where(static reward => !reward.IsPack));
        });
        return postponed.Count == 0 && unsaved is null;
    }

    /// <summary>Drops the entries that no open screen holds, without granting them.</summary>
    public bool DeleteLeftOver() => Write(held);

    /// <summary>Runs before the first save of this start, which would make the revision prove nothing.</summary>
    protected override void WhenCreated()
    {
        if (!payment.Exists)
            return;

        if (SaveRevision > payment.Value.Revision)
            Drop(Remove(Entries, ToRewards(payment.Value.Remaining)));

        LogIfFailed(payment.TryDelete());
    }

    static bool IsValid(List<GiveRewardPopupRewardData>? entries) => entries?.TrueForAll(static entry => entry is { Amount: >= 0 }) == true;

    static List<ItemReward> Remove(List<ItemReward> from, IEnumerable<ItemReward> rewards)
    {
        foreach (var reward in rewards)
            from.Remove(reward);

        return from;
    }

    static List<ItemReward> ToRewards(List<GiveRewardPopupRewardData> entries) =>
        entries.ConvertAll(static entry => new ItemReward(entry.ItemName, (int)entry.Amount));

    static List<GiveRewardPopupRewardData> ToStored(IEnumerable<ItemReward> rewards) =>
        [.. rewards.Select(static reward => new GiveRewardPopupRewardData { ItemName = reward.Item, Amount = reward.Amount })];

    static void Grant(ItemReward reward)
    {
        if (reward.IsPack)
            The<IPackReceiver>()?.GrantPack(reward.Item);
        else if (reward.Grant() && reward.IsHeart)
            reward.RaiseGranted();
    }

    /// <summary>The values stay in memory and go out with the next flush; the game's save reports a disk that keeps failing.</summary>
    static bool LogIfFailed(bool isWritten)
    {
        if (!isWritten)
            Log.Warning("The list of unclaimed rewards could not be written");

        return isWritten;
    }

    bool TryNotePayment(IReadOnlyList<ItemReward> rewards)
    {
        payment.Value = new Payment { Revision = SaveRevision, Remaining = ToStored(Remove(Entries, rewards)) };
        if (payment.TrySave())
            return true;

        // A later flush must not store the note of a payment that wasn't made.
        _ = payment.TryDelete();
        return false;
    }

    bool TryPay(IReadOnlyList<ItemReward> rewards, Action pay)
    {
        if (rewards.Count == 0)
        {
            pay();
            return true;
        }

        if (!TrySavePayment() || !TryNotePayment(rewards))
            return false;

        pay();

        // Hearts and packs are kept in the preferences, so they leave the list in the flush that stores them.
        var inMainSave = rewards.ToLookup(static reward => !reward.IsHeart && !reward.IsPack);
        unsaved = [.. inMainSave[true]];
        Drop(inMainSave[false]);
        if (!TrySavePayment())
            retries.Enabled = true;

        return true;
    }

    /// <summary>Until this succeeds the note stays, and decides at the next start.</summary>
    bool TrySavePayment()
    {
        if (unsaved is not { } paid)
            return true;

        if (SaveLoadController.Instance?.TrySaveGameData() != true)
            return false;

        unsaved = null;
        Drop(paid);
        LogIfFailed(payment.TryDelete());
        return true;
    }

    /// <summary>Takes rewards off the list that are on the disk, or get there in the flush that stores the list.</summary>
    void Drop(IEnumerable<ItemReward> paid)
    {
        // The player has used something up for these on this device, such as a spin, so they also stay if the progress of another one goes on.
        if (purchaseName is not null)
            PaidOnDevice.NoteClaim($"{purchaseName}:{Guid.NewGuid():N}", paid);

        Remove(held, paid);
        Write(Remove(Entries, paid));
    }

    bool Write(List<ItemReward> entries)
    {
        list.Value.Rewards = ToStored(entries);
        if (unsaved is not null)
        {
            // The note replaces the list at the next start, so it changes in the same flush.
            payment.Value.Remaining = ToStored(Remove(Entries, unsaved));
            Preferences.SetText(paymentKey, Json.Write(payment.Value));
        }

        return LogIfFailed(entries.Count == 0 ? list.TryDelete() : list.TrySave());
    }

    sealed class Payment
    {
        /// <summary>The last save that doesn't hold the payment.</summary>
        public long Revision = long.MaxValue;

        public List<GiveRewardPopupRewardData> Remaining = [];
    }
}
