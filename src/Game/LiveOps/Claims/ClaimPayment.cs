using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// What a claim pays. Every claim is paid here: the gold counts for the missions, the items are granted, the hearts are set. Card packs are
/// left to the queue that opens them.
/// </summary>
/// <param name="Id">The claim's delivery id. The gold mission counts each id once.</param>
public sealed record ClaimPayment(string Id, IReadOnlyList<ItemReward> Rewards)
{
    /// <summary>The mission event that <see cref="GoldTargets"/> belong to.</summary>
    public string? MissionEventId { get; init; }

    /// <summary>
    /// The gold mission's targets when the claim was made. Null for a claim that doesn't store them; its gold counts for the mission that runs
    /// when it is paid.
    /// </summary>
    public List<int>? GoldTargets { get; init; }

    /// <summary>Seconds until the gold lands on its counter.</summary>
    public float GoldDelay { get; init; }

    /// <summary>The hearts that the player owns once this is paid; below 1 if it pays none.</summary>
    public int HeartTarget { get; init; }

    public ClaimedEndlessHearts EndlessHearts { get; init; }

    /// <summary>Everything that takes the payment is there and ready.</summary>
    public bool IsReady => CanPay(Rewards) && (!PaysHearts || HeartController.Instance is { IsReadyForRewards: true });

    bool PaysHearts => HeartTarget > 0 || EndlessHearts.EndTicks > 0;

    /// <summary>Everything that takes these rewards is there and ready. Card packs can wait.</summary>
    public static bool CanPay(params IEnumerable<ItemReward> rewards) => rewards.All(static reward =>
        reward.Amount == 0 || reward.IsPack || (reward.CanGrant && (reward.Item != ItemName.money || MissionHandler.Instance is not null)));

    /// <summary>Pays all of it, or throws. Gold and boosters reach the disk with the main save; everything else is safe to repeat.</summary>
    internal void Pay()
    {
        CountGold();
        PaidOnDevice.NoteClaim(Id, [.. Rewards.Where(static reward => !reward.IsHeart), .. EndlessHearts.Reward]);
        foreach (var reward in Rewards.Where(static reward => reward is { Amount: > 0, IsPack: false, IsHeart: false }))
        {
            if (reward.Item == ItemName.money)
                MoneyManager.Instance!.ChangeMoneyAmount(reward.Amount, GoldDelay, countsForMissions: false);
            else if (!reward.Grant())
                throw new InvalidOperationException($"{reward.Item} of {Id} could not be granted.");
        }

        if (PaysHearts)
            SetHearts(HeartController.Instance!);
    }

    void CountGold()
    {
        var gold = Rewards.Where(static reward => reward.Item == ItemName.money).Sum(static reward => reward.Amount);
        if (gold == 0)
            return;

        if (GoldTargets is not null)
            MissionGold.Apply(Id, gold, MissionEventId, GoldTargets);
        else
            MissionGold.Apply(Id, gold, MissionGold.CaptureEventId(), MissionGold.CaptureTargets());
    }

    /// <summary>They are kept outside the main save, so a claim holds their final values, which are safe to apply twice.</summary>
    void SetHearts(HeartController hearts)
    {
        if (EndlessHearts.EndTicks > 0)
            hearts.GiveSavedEndlessHeart(EndlessHearts.Owner, EndlessHearts.Id ?? Id, EndlessHearts.EndTicks, EndlessHearts.Seconds);

        if (HeartTarget > hearts.currentHeartAmount)
            hearts.ChangeCurrentHeartAmount(HeartTarget - hearts.currentHeartAmount);
    }
}

/// <summary>The endless hearts of a claim; none if <see cref="EndTicks"/> is 0.</summary>
/// <param name="Owner">The feature, as <see cref="HeartUtcState"/> names it.</param>
/// <param name="EndTicks">Local time.</param>
/// <param name="Seconds">0 if unknown.</param>
/// <param name="Id">Only if the hearts know the claim by another id than the missions.</param>
public readonly record struct ClaimedEndlessHearts(string Owner, long EndTicks, long Seconds, string? Id = null)
{
    internal IEnumerable<ItemReward> Reward => EndTicks > 0 ? [new(ItemName.heart_with_second, (int)Seconds)] : [];
}
