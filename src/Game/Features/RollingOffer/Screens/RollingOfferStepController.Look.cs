/*
 * Builds one card and switches its look between locked, current and taken. Step, Plan, Colors and
 * Slots must be set before BuildLook, which lays out the rewards, the button and the checkmark
 * from them. WhenCreated then connects the taps and shows the card as locked. Show is where a
 * state's look is applied as a whole; ShowCheckmark and PlayUnlock only prepare or play an effect
 * and leave State alone.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;
using static Quenmarsh.RollingOffer.RollingOfferTweenSettings;

namespace Quenmarsh.RollingOffer;

partial class RollingOfferStepController
{
    const float IconLength = 100;
    const float ChestLength = 128;
    const float AmountSize = 46;

    /// <summary>
    /// Kept so that Show can restyle them; a chest adds none.
    /// </summary>
    readonly List<Label> amounts = [];
    Picture body;
    Group rewards;
    CandyButton button;
    SceneObject checkmark;

    internal RollingOfferLayoutPlan Plan { get; set; } = RollingOfferLayoutPlan.Row;

    internal TreasureColors Colors { get; set; } = TreasureColors.Sea;

    internal IReadOnlyList<RewardDisplaySlot> Slots { get; set; } = [];

    /// <summary>
    /// Also colours the current card's body through CardArt, and the outlines of amounts while the
    /// card isn't current.
    /// </summary>
    SKColor LockedColor => Step.IsFree ? Colors.FreeCard : Colors.PaidCard;

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Plan.Card.Width, Plan.Card.Height);
        body = Kit.Picture(Object, CardArt(StepCardState.Locked));
        var row = Object.AddChild("Rewards");
        row.Transform.Fill();
        rewards = row.Add<Group>();
        // Each slot gets an equal share of the width and stands in its middle: three slots on a
        // wide card, with left 28 and width 540, stand at 118, 298 and 478.
        foreach (var (index, slot) in Slots.Index())
            AddSlot(row, slot, Plan.Rewards.Left + (index + 0.5f) * Plan.Rewards.Width / Slots.Count);

        var (place, textSize) = (Plan.Button, 0.48f * Plan.Button.Height);
        button = Step.IsFree
            ? Kit.Button(Object, Texts.Get("RollingOffer_Free"), width: place.Width, height: place.Height, textSize: textSize)
            : IAPUIItem.Add(Object, Step.ProductType, place.Width, place.Height).Button;
        button.TextSize = textSize;
        button.SignLength = 0.6f * place.Height;
        button.At(place.Left, place.Top);
        AddCheckmark();
    }

    protected override void WhenCreated()
    {
        button.Clicked = OnButtonTapped;
        // A paid button goes through the same handler as a free one, so the queue can check the
        // card's turn before a purchase begins.
        if (button.Object.Get<IAPUIItem>() is { } item)
            item.BuyOverride = OnButtonTapped;

        Show(StepCardState.Locked);
    }

    StepCardArt CardArt(StepCardState state) =>
        new(Plan.Card.Width, Plan.Card.Height, state, LockedColor, new(Plan.Rewards.MidX, Plan.Rewards.MidY), Plan.Rewards.Width);

    void AddSlot(SceneObject row, RewardDisplaySlot slot, float x)
    {
        var y = Plan.Rewards.MidY;
        Kit.Glow(row, 86, SKColors.White.Fade(0.5f), 0).CentredAt(x, y - 10);
        if (slot.Chest is { } tier)
        {
            var chest = Kit.Picture(row, new ChestArt(ChestLength, tier)).CentredAt(x, y - 2);
            // The button added to the picture needs it to catch touches.
            chest.CatchesTouches = true;
            chest.Object.Add<Button>().Clicked = () => ToggleChest(chest, slot);
            return;
        }

        // Without a chest a slot holds exactly one reward, as RewardDisplaySlot.Build makes them.
        var reward = slot.Rewards[0].ToReward();
        Kit.Picture(row, reward.Icon.At(IconLength, SKColors.White)).CentredAt(x, y - 18);
        var amount = Kit.Number(row, reward.AmountText, AmountSize, Palette.Ink).At(x, y + 56, Plan.Rewards.Width / Slots.Count);
        amounts.Add(amount);
        // The pack's info gets the amount label itself, so that label must be made first.
        if (reward.IsPack)
            row.AddChild("Cards").CentredAt(x + 44, y + 26).Add<CollectionPackInfoUI>(info => (info.EconomyAmountText, info.ManualItemName) = (amount, reward.Item));
    }

    /// <summary>On a wide card the word stands below the tick, on a narrow one beside it.</summary>
    void AddCheckmark()
    {
        // Told from the plan: the wide card's button starts at 588, right of the rewards' end at
        // 568, while the narrow card's starts at 101, under them.
        var isBelow = Plan.Button.Left > Plan.Rewards.Right;
        checkmark = Object.AddChild("Taken").CentredAt(Plan.Button.MidX, Plan.Button.MidY);
        var tick = Kit.Picture(checkmark, new DoneArt(isBelow ? 104 : 84));
        tick.Object.Transform.AnchoredPosition = isBelow ? new Vector2(0, 24) : new Vector2(-66, 0);
        var word = Kit.Number(checkmark, Texts.Get("RollingOffer_Taken"), 44, SKColor.Parse("#0E5A52"));
        word.Object.Transform.Size = new Vector2(isBelow ? 280 : 190, 60);
        word.Object.Transform.AnchoredPosition = isBelow ? new Vector2(0, -62) : new Vector2(74, 0);
    }

    void Show(StepCardState state)
    {
        State = state;
        var (isTaken, isCurrent) = (state == StepCardState.Taken, state == StepCardState.Current);
        body.Art = CardArt(state);
        rewards.Alpha = isTaken ? 0.5f : 1;
        foreach (var amount in amounts)
        {
            amount.Style = amount.Style with { Outline = isCurrent ? Palette.Ink : LockedColor.Dark(0.66f) };
            // Taken rewards stay visible at half strength, but their amounts vanish.
            amount.Color = SKColors.White.WithAlpha((byte)(isTaken ? 0 : 255));
        }

        button.Object.SetActive(!isTaken);
        button.Color = isCurrent ? Palette.Green : LockedColor.Light(0.26f);
        // Only the current card loses the lock; its colour and sign change together.
        button.Sign = isCurrent ? null : Icon.Lock;
        checkmark.SetActive(isTaken);

        // A tap on a locked price is no interest in buying, so it isn't reported.
        button.Object.Get<IAPUIItem>()?.SetMonetizationOwner(isCurrent ? null : this);
    }

    /// <summary>
    /// The checkmark starts at size zero and stays unseen until an animation scales it up. Show
    /// doesn't restore the scale.
    /// </summary>
    void ShowCheckmark()
    {
        button.Object.SetActive(false);
        checkmark.SetActive(true);
        checkmark.Transform.Scale = Vector3.Zero;
    }

    void PlayUnlock()
    {
        AudioEnum.ContentUnlock.Raise();
        var place = Plan.Button;
        // Plays over the left part of the button, a fifth of its width in: at 157 on a narrow
        // card.
        Kit.Unlock(Object, place.Left + 0.2f * place.Width, place.MidY, place.Height, UnlockDuration);
        button.Pop(from: 0.7f);
    }

    static void ToggleChest(Picture chest, RewardDisplaySlot slot)
    {
        RewardTooltip.Toggle(chest, slot.Rewards.Select(static reward => reward.ToReward()));
        // Toggle must leave a RewardTooltip on the chest, also when it closes one, because this
        // line takes it without a check.
        chest.Object.Get<RewardTooltip>()!.AutoCloseTime = ChestPopupAutoClose;
    }
}
