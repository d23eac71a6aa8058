using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.RollingOffer.RollingOfferTweenSettings;

namespace Quenmarsh.RollingOffer;

/// <summary>
/// The visible part of the chain: the step to claim next and those that follow it. A claim moves the queue on. Near the end of the
/// chain the cards stay in place, and claimed ones show that they were taken.
/// </summary>
public sealed partial class RollingOfferLayoutHandler : Component
{
    readonly List<RollingOfferStepController> cards = [];

    /// <summary>Changes whenever the queue is rebuilt, so that a claim animation of the old one changes nothing.</summary>
    int queueVersion;

    /// <summary>A claimed card is still moving.</summary>
    public bool IsClaimSequenceRunning { get; private set; }

    static RollingOfferManager Offer => RollingOfferManager.Instance!;

    /// <summary>The card to claim next; none at the end of the chain.</summary>
    RollingOfferStepController? Head => cards.Find(static card => card.State != StepCardState.Taken);

    /// <summary>Builds the queue from the saved step.</summary>
    /// <param name="isEntering">The cards slide in from the side.</param>
    public void Initialize(bool isEntering)
    {
        queueVersion++;
        IsClaimSequenceRunning = false;
        cards.ForEach(static card => card.Object.Destroy());
        cards.Clear();
        plan = RollingOfferLayoutPlan.Of(Offer.Config.ActiveLayoutType);

        var (count, head) = (Offer.Config.Steps.Count, Offer.CurrentClaimIndex);
        var first = count - head < plan.SwipeDisableThreshold ? Math.Max(0, count - plan.Slots.Length) : head;
        for (var index = first; index < Math.Min(count, first + plan.Slots.Length); index++)
        {
            var card = AddCard(index, PlaceOf(index - first));
            if (index < head)
                card.MakeTaken();

            if (isEntering)
                Enter(card, index - first);
        }

        Head?.MakeCurrent(animated: false);
        ShowArrows();
    }

    /// <summary>Shows the claim of a step that was bought.</summary>
    public void ShowPaidClaim(int stepIndex)
    {
        if (Head is { } head && head.StepIndex == stepIndex)
            PlayClaim(head);
        else
            Offer.OpenPendingCollectionPackRewards();
    }

    protected override void WhenInactive()
    {
        queueVersion++;
        IsClaimSequenceRunning = false;
    }

    void Enter(RollingOfferStepController card, int slot)
    {
        var place = card.Object.Transform.AnchoredPosition;
        card.Object.Transform.AnchoredPosition = place + new Vector2(EntranceOffset, 0);
        card.SlideTo(place, EntranceDuration).With(Ease.OutQuint).After(EntranceStagger * slot).Unscaled();
    }

    void OnClaimRequested(RollingOfferStepController card)
    {
        if (card != Head || IsClaimSequenceRunning)
            return;

        if (!card.Step.IsFree)
            Offer.TryBeginPaidPurchase(card.StepIndex);
        else if (Offer.ClaimCurrentStep(card.StepIndex))
            PlayClaim(card);
        else if (Offer.CurrentClaimIndex != card.StepIndex)
            Initialize(isEntering: false);
        else
            card.Refuse();
    }

    void PlayClaim(RollingOfferStepController card)
    {
        // A new period has begun with the tap, and its cards have taken the place of this one.
        if (!cards.Contains(card))
        {
            Initialize(isEntering: false);
            return;
        }

        IsClaimSequenceRunning = true;
        AudioEnum.RewardClaim.Raise();
        var version = queueVersion;
        var stays = Offer.Config.Steps.Count - card.StepIndex - 1 < plan.SwipeDisableThreshold;
        card.PlayClaim(stays, Effects, () =>
        {
            if (version == queueVersion)
                FinishClaim(card, stays);
        });
    }

    void FinishClaim(RollingOfferStepController card, bool stays)
    {
        if (stays)
        {
            card.MakeTaken();
        }
        else
        {
            cards.Remove(card);
            card.Object.Destroy();
            Shift();
        }

        Head?.MakeCurrent(animated: true);
        ShowArrows();
        IsClaimSequenceRunning = false;
        ClaimShown?.Invoke();
        Offer.OpenPendingCollectionPackRewards();
    }

    /// <summary>The cards move up one after another, and the next step comes in.</summary>
    void Shift()
    {
        foreach (var (slot, card) in cards.Index())
            card.MoveTo(PlaceOf(slot), plan.Stagger * slot);

        var next = Offer.CurrentClaimIndex + cards.Count;
        if (next >= Offer.Config.Steps.Count)
            return;

        var (last, delay) = (cards.Count, plan.Stagger * cards.Count);
        var added = AddCard(next, new Vector2(plan.SpawnPlace.X, -plan.SpawnPlace.Y));
        added.MoveTo(PlaceOf(last), delay);
        added.GrowIn(plan.Stagger > 0 ? StepMove : StepSpawn, delay);
    }
}
