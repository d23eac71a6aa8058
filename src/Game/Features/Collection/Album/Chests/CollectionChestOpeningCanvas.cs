/*
 * Shows the contents of a chosen bonus chest and buys it at the end. PrepareData must run before
 * the screen is shown, because both the chest and the rewards come from its payload. The base
 * class plays the opening; continuing shrinks everything away, and only then does Claim try the
 * purchase.
 */
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Collection;

/// <summary>Opens a bonus chest. Nothing is spent or granted until the player continues.</summary>
public sealed class CollectionChestOpeningCanvas : ChestRevealCanvas
{
    const float ChestShrinkSeconds = 0.15f;

    CollectionChestOpeningPayload? currentPayload;

    /// <summary>
    /// Without a payload the list is empty, so the reveal shows no rewards instead of failing.
    /// </summary>
    protected override IReadOnlyList<CollectionReward> Rewards => currentPayload?.ChestRewards ?? [];

    public void PrepareData(CollectionChestOpeningPayload payload) => currentPayload = payload;

    public override void OnClickContinueButton()
    {
        ContinueButton.Interactable = false;
        StopHovering();
        var row = Animate()
            .Append(ContinueButton.ScaleTo(0, StepSeconds).With(Ease.Linear))
            .Append(chest.ScaleTo(0, ChestShrinkSeconds).With(Ease.InQuad))
            .Interval(StepSeconds);
        foreach (var reward in SpawnedRewards)
            row.Join(reward.ScaleTo(0, StepSeconds).With(Ease.InBack));

        row.Append(title.ScaleTo(0, StepSeconds).With(Ease.Linear)).OnComplete(Claim);
    }

    protected override void OnShown() =>
        PlayShowAnimation(currentPayload?.ChestData ?? CollectionChestData.GrandPrize, Texts.Get("Collection_BonusChest"));

    /// <summary>A refused purchase brings the contents back, for another try.</summary>
    void Claim()
    {
        // Closing is passed to TryBuy as a callback rather than done here. A missing payload ends
        // up on the same path as a refusal.
        if (currentPayload is { } payload && CollectionBonusChest.TryBuy(payload.ChestTier, payload.ChestCost, payload.ChestRewards, OnClickCloseButton))
            return;

        // The parts were only scaled to 0, not switched off or destroyed, so setting the scale is
        // enough to bring them back.
        foreach (var part in (IPlaced[])[title, chest, ContinueButton, .. SpawnedRewards])
            part.SetScale(1);

        ContinueButton.Interactable = true;
        ShowRefusal(ContinueButton);
    }
}
