/*
 * Makes the queue's cards, the arrows between them and the hint over a locked card. Initialize
 * must set the plan before PlaceOf, AddCard or ShowArrows run, since all three read it. AddCard
 * connects a card's taps to the claim and the hint and appends it to the shared list, whose count
 * then decides how many arrows are drawn.
 */
using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.RollingOffer.RollingOfferTweenSettings;

namespace Quenmarsh.RollingOffer;

partial class RollingOfferLayoutHandler
{
    const float HintWidth = 760;
    const float HintHeight = 100;
    const float HintMargin = 20;

    readonly List<Picture> arrows = [];
    RollingOfferLayoutPlan plan = null!;
    SceneObject cardLayer;
    SceneObject arrowLayer;
    SceneObject? lockedHint;

    /// <summary>The layer of flying rewards and hints, above the whole scene.</summary>
    public SceneObject Effects { get; set; } = null!;

    /// <summary>Called when a claim's animation has ended.</summary>
    public Action? ClaimShown { get; set; }

    protected override void BuildLook()
    {
        cardLayer = AddLayer("Cards");
        arrowLayer = AddLayer("Arrows");
    }

    SceneObject AddLayer(string name)
    {
        var layer = Object.AddChild(name);
        layer.Transform.Fill();
        return layer;
    }

    /// <summary>
    /// Plans count y downwards and anchored positions upwards: slot 0 of the row layout, at (540,
    /// 877), becomes (540, -877).
    /// </summary>
    Vector2 PlaceOf(int slot) => new(plan.Slots[slot].X, -plan.Slots[slot].Y);

    RollingOfferStepController AddCard(int index, Vector2 place)
    {
        var step = Offer.Config.GetStep(index)!;
        var config = Offer.Config;
        // The card's BuildLook reads these values, so they are set in the callback and not after
        // Add.
        var card = cardLayer.AddChild($"Step {index + 1}").Add<RollingOfferStepController>(card =>
        {
            (card.Step, card.StepIndex, card.Plan) = (step, index, plan);
            card.Colors = TreasureColors.Of(config);
            card.Slots = RewardDisplaySlot.Build(config, step.IsFree, RollingOfferManager.GetRewards(step));
        });
        // CentredAt takes y downwards, so this undoes the sign that PlaceOf gave.
        card.CentredAt(place.X, -place.Y);
        (card.OnClaimRequested, card.OnLockedTapped) = (OnClaimRequested, ShowLockedHint);
        // List order is slot order, so cards must be added from front to back.
        cards.Add(card);
        return card;
    }

    void ShowArrows()
    {
        arrows.ForEach(static arrow => arrow.Object.Destroy());
        arrows.Clear();
        // Three cards get two arrows; an empty queue gives Take(-1), which yields none.
        foreach (var (place, turn) in plan.Arrows.Take(cards.Count - 1))
            arrows.Add(Kit.Picture(arrowLayer, new StepArrowArt(turn)).CentredAt(place.X, place.Y));
    }

    /// <summary>Tells why the card can't be claimed yet. A second tap replaces the first hint.</summary>
    void ShowLockedHint(RollingOfferStepController card)
    {
        if (lockedHint.Exists())
            lockedHint.Destroy();

        // The card's top left corner, with y downwards again.
        var corner = card.Object.Transform.AnchoredPosition * new Vector2(1, -1) - card.Object.Transform.Size / 2;
        var tip = new Vector2(corner.X + plan.Button.MidX, corner.Y + plan.Button.Top - TooltipArt.ArrowLength);
        // Keeps the hint on the screen while its arrow still points at the button. For the first
        // zigzag card the tip is at 277, so left would be -103 and becomes 20, and the arrow
        // stands 257 into the hint.
        var left = Math.Clamp(tip.X - HintWidth / 2, HintMargin, Screen.Width - HintMargin - HintWidth);
        SceneObject hint = lockedHint = Picture.Add(Effects, new TooltipArt(HintWidth, HintHeight, tip.X - left), "Locked");
        hint.CentredAt(left + HintWidth / 2, tip.Y - HintHeight / 2);
        // Lets taps through to the cards below; the same group fades the hint out at the end.
        hint.Add<Group>().CatchesTouches = false;
        Kit.Number(hint, Texts.Get("RollingOffer_Locked"), 40).Margins = new Vector4(32, 0, 32, 0);
        hint.Transform.Scale = new Vector3(0.75f);
        new TweenRow(hint)
            .Append(hint.ScaleTo(1, LockedHintPop).With(Ease.OutBack))
            .Interval(LockedHintHold)
            .Append(hint.SlideYTo(hint.Transform.AnchoredPosition.Y + LockedHintRise, LockedHintFade).With(Ease.OutSine))
            .Join(hint.Get<Group>()!.FadeTo(0, LockedHintFade).With(Ease.InSine))
            .Unscaled().OnComplete(hint.Destroy);
    }
}
