namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// Pays the rewards of an event that keeps "paid" in its preferences, each exactly once. The event shows and reports them, unless recovery has
/// finished the payment.
/// </summary>
public sealed class EventPayout : Component
{
    /// <summary>Marked as paid, but not reported yet.</summary>
    readonly List<EventClaim> unreported = [];

    string owner = "";
    Func<EventClaim, bool> markPaid = null!;
    Action<EventClaim> reportRecovered = null!;

    public LiveOpsCollectionPackQueue Packs { get; private set; } = null!;

    /// <summary>True from the start of a payment until the event's preferences show it.</summary>
    public bool HasUnfinishedClaim => GlobalVariables.GameData?.EventClaims is { Count: > 0 } claims && claims.Exists(IsOwn);

    /// <summary>Also installs the owner's pack queue and the recovery of interrupted payments.</summary>
    /// <param name="markPaid">
    /// Writes a paid claim into the event's preferences, which are flushed afterwards. After a crash it can be called again for the
    /// same claim, so it must check the claim's run, and returns false if it has changed nothing.
    /// </param>
    /// <param name="reportRecovered">Sends the reports that would have followed <see cref="TryPay"/>. The reward is shown at home.</param>
    public static EventPayout Install(Scene scene, string owner, Func<EventClaim, bool> markPaid, Action<EventClaim> reportRecovered)
    {
        var payout = scene.Add<EventPayout>();
        (payout.owner, payout.markPaid, payout.reportRecovered) = (owner, markPaid, reportRecovered);
        payout.Packs = LiveOpsCollectionPackQueue.Install(scene, owner);
        ClaimRecovery.Install(scene, RecoverPending);
        return payout;
    }

    /// <summary>Finishes the interrupted payments of all events. Returns true if none is left.</summary>
    public static bool RecoverPending() => GlobalVariables.GameData?.EventClaims is not { Count: > 0 } || new Flow().RecoverPending();

    /// <summary>
    /// Queues the visible packs, grants the rest and marks the step as paid. The caller checks first that it isn't paid yet.
    /// Returns false if it can't be paid now; calling again later is safe.
    /// </summary>
    public bool TryPay(string runId, int step, IReadOnlyList<ItemReward> rewards)
    {
        // Recovery may pay this very step, which the caller has to see before it asks again.
        if (HasUnfinishedClaim)
        {
            RecoverPending();
            return RewardClaimGuard.Refuse(owner, "an earlier one was still to be finished");
        }

        var due = rewards.Where(static reward => reward is { Amount: > 0, Product: not null }).ToList();
        if (!RewardClaimGuard.CanDeliver || !ClaimPayment.CanPay(due))
            return RewardClaimGuard.Refuse(owner);

        var claim = Prepare(runId, step, due);
        claim.Rewards = [.. rewards.Where(static reward => reward is { Amount: > 0, IsVisible: true }).Select(EventClaimItem.Of)];
        var packs = rewards.Where(static reward => reward is { IsPack: true, IsVisible: true })
            .SelectMany(static pack => Enumerable.Repeat(pack.Item, Math.Max(0, pack.Amount))).ToList();
        if (Packs.Enqueue(runId, claim.Id, packs, [.. packs.Select((_, index) => ClaimRules.PackDeliveryId(claim.Id, index))]))
        {
            var isPaid = new Flow().TryClaim(claim);
            if (isPaid)
                unreported.Remove(claim);

            return isPaid;
        }

        // The save fails for the same reason, and is then retried every second.
        if (SaveLoadController.Instance?.TrySaveGameData() == false)
            UnsavedNotice.Explain();

        return false;
    }

    bool IsOwn(EventClaim claim) => claim.Owner == owner;

    void ReportRecovered()
    {
        List<EventClaim> recovered = [.. unreported];
        unreported.Clear();
        foreach (var claim in recovered)
        {
            RecoveredRewards.Show(claim.ToRewards());
            reportRecovered(claim);
        }
    }

    /// <summary>Hearts are kept outside the main save, so the claim holds their final values, which are safe to apply twice.</summary>
    EventClaim Prepare(string runId, int step, List<ItemReward> rewards)
    {
        var (count, seconds) = (Sum(ItemName.heart), Sum(ItemName.heart_with_second));
        var hearts = HeartController.Instance;
        return new EventClaim
        {
            Owner = owner,
            RunId = runId,
            Step = step,
            Items = [.. rewards.Where(static reward => !reward.IsHeart).Select(EventClaimItem.Of)],
            HeartTarget = count > 0 ? (int)Math.Min(hearts!.currentHeartAmount + count, hearts.GetMaxHeartAmount()) : 0,
            HeartEndTicks = seconds > 0 ? hearts!.NativePurchaseHeartBaseEndTicks + seconds * TimeSpan.TicksPerSecond : 0,
            HeartSeconds = seconds,
            MissionEventId = MissionGold.CaptureEventId(),
            GoldTargets = MissionGold.CaptureTargets(),
        };

        long Sum(ItemName item) => rewards.Where(reward => reward.Item == item).Sum(static reward => (long)reward.Amount);
    }

    sealed class Flow : ClaimFlow<EventClaim>
    {
        protected override ClaimLabels Labels =>
            new("EventRewardPrepared", "EventRewardApplied", "EventRewardInterrupted", "[LiveOps] Claim awaits restart: ");

        protected override List<EventClaim> Records => GlobalVariables.GameData.EventClaims ??= [];

        protected override bool IsSame(EventClaim a, EventClaim b) => a.Id == b.Id;

        protected override void Validate(EventClaim claim) => EventClaim.Validate(claim);

        protected override ClaimPayment PaymentOf(EventClaim claim) => new(claim.Id, claim.Items.ConvertAll(static item => item.ToReward()))
        {
            MissionEventId = claim.MissionEventId,
            GoldTargets = claim.GoldTargets,
            HeartTarget = claim.HeartTarget,
            EndlessHearts = new(claim.Owner, claim.HeartEndTicks, claim.HeartSeconds),
        };

        protected override void OnRecovered(IReadOnlyList<EventClaim> claims) => Scenes.All<EventPayout>().ForEach(static payout => payout.ReportRecovered());

        /// <summary>A finished claim is no longer in the list.</summary>
        protected override bool IsFinished(EventClaim claim) => false;

        /// <summary>
        /// The list without the claim goes out with the next save. Until then a restart finishes the claim again, which changes nothing.
        /// </summary>
        protected override void Finish(EventClaim claim)
        {
            var payout = Scenes.All<EventPayout>().FirstOrDefault(payout => payout.IsOwn(claim));
            if (payout?.markPaid(claim) == true)
            {
                payout.unreported.Add(claim);

                // Saves of earlier versions don't have it there. No page can have shown what wasn't marked.
                UnseenClaims.Add(claim.Id);
            }

            SaveLoadController.Instance!.FlushPreferences();
            Records.Remove(claim);
            SaveLoadController.Instance.RequestGameDataSave();
        }
    }
}
