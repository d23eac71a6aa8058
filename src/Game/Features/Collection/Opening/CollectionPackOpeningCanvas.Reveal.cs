/*
 * Plays one pack from its entry to the claim of its cards. Drawing a pack raises an event that
 * fills activeCards through OnPackResultsReceived, and only then may PlayStep1StartAnimation run.
 * A tap or the timer in opening starts Reveal, which tears the pack, deals and flips the cards and
 * unlocks the claim button. That button starts Claim, which sends the cards off and calls
 * CompleteSteps for the next pack. The buttons' Interactable flags guard the order: each sequence
 * locks its own button first, so a second tap does nothing.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>The steps of one pack's reveal. Each button shows when the step before it has ended; no tap skips a step.</summary>
partial class CollectionPackOpeningCanvas
{
    /// <summary>On the way from one level to the next, a pack opens by itself if the player hasn't tapped it for this long.</summary>
    const float ClosedSeconds = 0.4f;

    const float DealSeconds = 0.5f;
    const float StaggerSeconds = 0.1f;
    const float PauseBeforeNewCardsSeconds = 0.2f;
    const float LeaveSeconds = 0.3f;
    const float NewCardsAfterDuplicatesSeconds = 0.5f;
    const float CounterStaysSeconds = 0.2f;

    /// <summary>
    /// Cards borrowed from pooledCards, with new cards and duplicates mixed; the index decides a
    /// card's place and its turn in the deal.
    /// </summary>
    readonly List<CollectionAnimatedCard> activeCards = [];
    /// <summary>
    /// The pending automatic tap, if there is one.
    /// </summary>
    Tween? opening;

    /// <summary>The cards of the shown pack, the best first.</summary>
    public IReadOnlyList<CollectionAnimatedCard> ActiveCards => activeCards;

    /// <summary>
    /// Being active is not enough: the button is already visible, but locked, while the pack
    /// enters.
    /// </summary>
    public bool CanOpen => openButton is { Object.IsActive: true, Interactable: true };

    public bool CanClaim => claimButton is { Object.IsActive: true, Interactable: true };

    /// <summary>The cards in each row, from the top.</summary>
    public static int[] GetRowConfigurations(int count) => count switch
    {
        3 => [2, 1],
        4 => [2, 2],
        _ => [.. Enumerable.Range(0, count).Chunk(3).Select(static row => row.Length)],
    };

    public void OnClickOpenButton()
    {
        // Stops the timer, so that a tap by the player isn't followed by an automatic one.
        opening?.Kill();
        if (CanOpen)
            StartSequence(Reveal());
    }

    public void OnClickClaimButton()
    {
        if (CanClaim)
            StartSequence(Claim());
    }

    void OnPackResultsReceived(List<CardDropResult> results)
    {
        // A pack that is granted without a screen meanwhile must not replace the cards on show.
        if (!isDrawing || CollectionManager.Instance?.ActiveSeason is not { } season)
            return;

        // Frees the previous pack's cards first, since the new results take cards from the start
        // of the same pool.
        ReleaseCards();
        if (results.Count > pooledCards.Count)
            CustomLogger.Log("Pool'daki kart sayısı yetersiz! Lütfen Inspector'dan kart ekleyin.", CustomLogger.Color.Yellow);

        // Sorted from worst to best, with gold last because false sorts before true. Inserting
        // each card at 0 turns the order round: 2 stars, gold and 4 stars become gold, 4, 2.
        var sorted = results.OrderBy(static result => result.CardInfo.isGold).ThenBy(static result => result.CardInfo.starCount);
        // Zip ends with the shorter list, so a surplus of results doesn't run past the pool.
        foreach (var (result, card) in sorted.Zip(pooledCards))
        {
            card.Setup(result, season.SetOf(result.CardInfo)!);
            activeCards.Insert(0, card);
        }

        PaintSoon();
    }

    void ReleaseCards()
    {
        activeCards.ForEach(static card => card.Object.SetActive(false));
        activeCards.Clear();
    }

    void PlayStep1StartAnimation(CollectionPackData data, bool isNextPack)
    {
        ResetUIStates(data);
        ShowButton(openButton, 0.125f);
        pack.Enter(data.itemName, isNextPack).OnComplete(() =>
        {
            // Unlocked only once the pack has arrived; until then CanOpen is false.
            packButton.Interactable = openButton.Interactable = true;
            // The timer uses the tap handler, so it passes the same CanOpen check as a tap.
            if (MainPageEventPipelineManager.Instance is { OpensPacksByItself: true })
                opening = Tweens.Later(this, ClosedSeconds, OnClickOpenButton).UntilHidden();
        }).UntilHidden();
    }

    IEnumerator<Wait> Reveal()
    {
        // Comes first, so that another tap during the shrinking can't start a second Reveal.
        packButton.Interactable = openButton.Interactable = false;
        hint.ScaleTo(0, 0.25f);
        yield return openButton.ScaleTo(0, 0.25f).With(Ease.Linear);
        openButton.Object.SetActive(false);
        AudioEnum.CollectionBagOpen.Raise();
        yield return pack.TearOpen();

        AnimateCardsToPositions();
        // The deal returns no tween to wait for, so its length is worked out: the last card starts
        // after 0.1 s for each card before it and flies for 0.5 s. Five cards take 0.9 s.
        yield return Wait.Unscaled(DealSeconds + StaggerSeconds * (activeCards.Count - 1));
        yield return RotateAllCards();

        ShowResult(hasDuplicates: activeCards.Exists(static card => !card.IsNew));
        yield return ShowButton(claimButton, 0.5f);
        claimButton.Interactable = true;
    }

    void AnimateCardsToPositions()
    {
        // Five cards fall into rows of 3 and 2, seven into 3, 3 and 1; three and four have rows of
        // their own so that none becomes a single long row or leaves one card over.
        foreach (var (index, (place, tilt)) in LayOutCards(GetRowConfigurations(activeCards.Count)).Index())
            activeCards[index].MoveAnimation(pack.Mouth, place, tilt, DealSeconds, StaggerSeconds * index).UntilHidden();
    }

    /// <summary>The duplicates flip first, so that the reveal ends on the new cards.</summary>
    Tween RotateAllCards()
    {
        var flips = new TweenRow(this);
        var duplicates = activeCards.FindAll(static card => !card.IsNew);
        duplicates.ForEach(card => flips.Insert(0, card.GetRotateSequence()));
        // The duplicates turn together at 0, and the new cards together 0.2 s after a duplicate's
        // flip ends. Without duplicates there is nothing to wait for.
        var newCardsStart = duplicates.Count > 0 ? CollectionAnimatedCard.DuplicateFlipSeconds + PauseBeforeNewCardsSeconds : 0;
        foreach (var card in activeCards.Except(duplicates))
            flips.Insert(newCardsStart, card.GetRotateSequence());

        return flips.UntilHidden();
    }

    IEnumerator<Wait> Claim()
    {
        claimButton.Interactable = false;
        var claim = new TweenRow(this).Insert(0, pack.Leave(LeaveSeconds));
        foreach (var part in new IPlaced[] { title, hint, claimButton })
            claim.Insert(0, part.ScaleTo(0, LeaveSeconds).With(Ease.InBack));

        var duplicates = activeCards.FindAll(static card => !card.IsNew);
        var counter = PrepareStarCounter(duplicates.Sum(static card => card.Result.EarnedStars));
        foreach (var (index, card) in duplicates.Index())
            claim.Insert(StaggerSeconds * index, card.GetClaimSequence(counter, CountStars));

        // The index starts again at 0 for the new cards, so their stagger counts from this moment
        // and not from their place in activeCards.
        var newCardsStart = duplicates.Count > 0 ? NewCardsAfterDuplicatesSeconds : 0;
        foreach (var (index, card) in activeCards.Except(duplicates).Index())
            claim.Insert(newCardsStart + StaggerSeconds * index, card.GetClaimSequence(counter, CountStars));

        // Without duplicates no stars are earned, and the counter stays outside.
        if (duplicates.Count > 0)
        {
            // The last duplicate sets off after the stagger of those before it, 0.2 s for three,
            // and lands a flight later. The counter must not leave before that.
            var lastArrival = StaggerSeconds * (duplicates.Count - 1) + CollectionAnimatedCard.FlightSeconds;
            claim.Insert(0, starCounter.SlideTo(counterShown, 0.25f).With(Ease.OutBack));
            claim.Insert(lastArrival + CounterStaysSeconds, starCounter.SlideTo(counterHidden, LeaveSeconds).With(Ease.InBack));
        }

        yield return claim.UntilHidden();
        // Waits for the whole row, because the next pack's draw releases these cards.
        CompleteSteps();
    }
}
