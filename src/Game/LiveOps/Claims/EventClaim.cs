namespace Quenmarsh.Vellacor.Endless;

/// <summary>A payment of <see cref="EventPayout"/>. It leaves the main save with the next write after the event's preferences show it as paid.</summary>
public sealed class EventClaim : IClaim
{
    /// <summary>The event that pays, such as "WinStreak".</summary>
    public string Owner = "";

    /// <summary>The event's cycle or race.</summary>
    public string RunId = "";

    /// <summary>The step or rank within the run.</summary>
    public int Step;

    /// <summary>Gold and boosters.</summary>
    public List<EventClaimItem> Items = [];

    /// <summary>All that the player gets, hearts and card packs included, for its page and reports. Claims of older saves have none.</summary>
    public List<EventClaimItem> Rewards = [];

    /// <summary>The heart count after the payment; 0 when it pays none.</summary>
    public int HeartTarget;

    /// <summary>Local time at which the endless hearts end; 0 when it pays none.</summary>
    public long HeartEndTicks;

    public long HeartSeconds;

    public string? MissionEventId;
    public List<int> GoldTargets = [];
    public bool Applied;

    public string Id => IdOf(Owner, RunId, Step);

    public List<ItemReward> ToRewards() => (Rewards.Count > 0 ? Rewards : Items).ConvertAll(static item => item.ToReward());

    bool IClaim.Applied
    {
        get => Applied;
        set => Applied = value;
    }

    /// <summary>It leaves the save by itself.</summary>
    bool IClaim.IsFinished => false;

    public static string IdOf(string owner, string runId, int step) => FormattableString.Invariant($"{owner}:{runId}:{step}");

    /// <summary>Refuses a claim that no event can have written.</summary>
    public static void Validate(EventClaim? claim)
    {
        var isValid = claim is { HeartTarget: >= 0, HeartSeconds: >= 0, Items: not null, Rewards: not null }
            && !string.IsNullOrWhiteSpace(claim.Owner)
            && !string.IsNullOrWhiteSpace(claim.RunId)
            && claim.Items.TrueForAll(static item => item is { Amount: > 0 } && item.ToReward() is { IsHeart: false, Product: not null })
            && !claim.Rewards.Contains(null!)
            && ClaimRules.IsTime(claim.HeartEndTicks)
            && ClaimRules.NoneNegative(claim.GoldTargets);
        if (!isValid)
            throw new InvalidDataException("Invalid event claim.");
    }
}

public sealed class EventClaimItem
{
    public ItemName Item;
    public int Amount;

    public static EventClaimItem Of(ItemReward reward) => new() { Item = reward.Item, Amount = reward.Amount };

    public ItemReward ToReward() => new(Item, Amount);
}
