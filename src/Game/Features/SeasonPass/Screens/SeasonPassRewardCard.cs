/*
 * Draws the reward of one step on one track and handles taps on it. Add makes a card for the free
 * or golden side, and Show ties it to a step, which must happen before it can be refreshed or
 * tapped. Show and a successful claim both end in Refresh, which works out State from the saved
 * season and draws the background, button and sign by it. A tap then claims, offers the pass for a
 * benefits step, or lets the main canvas explain.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.SeasonPass;

/// <summary>The reward of one step on one track. A tap claims it, or tells what is missing.</summary>
public sealed class SeasonPassRewardCard : Component
{
    const float IconLength = 126;
    const float ChestLength = 156;
    const float PadlockSeconds = 0.35f;

    /// <summary>
    /// The middle of the status sign, whose size differs with the art.
    /// </summary>
    static readonly Vector2 mark = new(366, 74);

    /// <summary>The chests of the great steps, free and golden.</summary>
    static readonly (ChestTier Free, ChestTier Golden)[] chests =
    [
        (ChestTier.Wood, ChestTier.Gold), (ChestTier.Wood, ChestTier.Gold), (ChestTier.Silver, ChestTier.Gold),
        (ChestTier.Silver, ChestTier.Royal), (ChestTier.Silver, ChestTier.Royal), (ChestTier.Silver, ChestTier.Royal),
    ];

    Picture background = null!;
    Picture icon = null!;
    Label amount = null!;
    Picture status = null!;
    SceneObject claim = null!;
    CollectionPackInfoUI packInfo = null!;
    SeasonPassRewardSet rewards = null!;
    int step;

    public bool IsGolden { get; private set; }

    public SeasonRewardState State { get; private set; }

    /// <summary>The keys have passed the step.</summary>
    public bool IsReached { get; private set; }

    public List<ItemReward> Items { get; private set; } = [];

    /// <summary>
    /// Only item rewards are counted, so benefits never make a chest.
    /// </summary>
    public bool IsChest => Items.Count > 1;

    static SeasonPassSaveData Season => SeasonPassController.Season;

    /// <summary>
    /// True only if the step's sole reward is a benefits one; benefits beside another reward don't
    /// match the pattern.
    /// </summary>
    bool IsBenefits => rewards.RewardsOf(step, IsGolden) is [{ IsBenefits: true }];

    /// <summary>
    /// The side has to be known before BuildLook, which picks the art and the ink by it.
    /// </summary>
    public static SeasonPassRewardCard Add(SceneObject row, float x, bool isGolden) =>
        row.AddChild(isGolden ? "Golden reward" : "Free reward").At(x, 0, SeasonRewardCardArt.Width, SeasonRewardCardArt.Height)
            .Add<SeasonPassRewardCard>(card => card.IsGolden = isGolden);

    public void Show(int shownStep, SeasonPassRewardSet shownRewards, bool isReached)
    {
        (step, rewards, IsReached) = (shownStep, shownRewards, isReached);
        // OfType drops rewards that carry no item reward, so a benefits step leaves the list
        // empty.
        Items = [.. rewards.RewardsOf(step, IsGolden).Select(static reward => reward.Item).OfType<ItemReward>()];
        // A step with nothing on this track hides its card, while a benefits step shows one even
        // without items.
        Object.SetActive(Items.Count > 0 || IsBenefits);
        icon.Art = Hero();
        // Chests are larger than other icons, 156 against 126, so the size is set before the icon
        // is centred.
        icon.Object.Transform.Size = icon.PreferredSize;
        icon.CentredAt(96, 66);
        amount.Text = IsChest ? Texts.Get("SeasonPass_GiftsFormat", Items.Count)
            : Items is [var single] ? AmountOf(single)
            : Texts.Get("SeasonPass_Extras");
        // With no item or several, none is passed, so a card that is tied to another step doesn't
        // keep the old pack's text.
        packInfo.SyncAmountText(Items is [var pack] ? pack.Item : ItemName.none);
        Refresh(animated: false);
    }

    /// <summary>
    /// The scale is put back once the tween is killed, because the same picture carries the next
    /// sign and would otherwise stay shrunk to nothing.
    /// </summary>
    public Tween OpenPadlock() => status.ScaleTo(0, PadlockSeconds).With(Ease.InQuad).OnKill(() => status.Object.Transform.Scale = Vector3.One);

    protected override void BuildLook()
    {
        // Locked is just the art to begin with; Refresh replaces it when a step is shown.
        background = Kit.Picture(Object, new SeasonRewardCardArt(IsGolden, SeasonRewardState.Locked)).At(0, 0);
        background.CatchesTouches = true;
        Object.Add<Button>(button => button.Clicked = OnRewardClicked);
        icon = Kit.Picture(Object, new IconArt(Icon.Gift, IconLength));
        packInfo = Object.AddChild("Pack").CentredAt(146, 30).Add<CollectionPackInfoUI>();
        amount = Kit.Number(Object, size: 50, on: IsGolden ? TreasuryColors.Bronze : Palette.Ink).Aligned(TextAlign.Left).At(184, 76, 140);
        amount.SmallestSize = 24;
        status = Kit.Picture(Object, new DoneArt(70));
        // Only a picture: the tap is taken by the Button on the whole card, so the reward can be
        // claimed anywhere on it.
        var button = Kit.Picture(Object, new ButtonArt(212, 96, Palette.Green)).At(184, 26);
        var word = Kit.Number(button, Texts.Get("Race_Claim"), 50).At(106, 45, 180);
        (word.Style, word.SmallestSize) = (ButtonArt.Text(50, Palette.Green), 26);
        claim = button.Object;
    }

    /// <summary>"x200" for gold, "5h" for endless hearts, "x1" for the rest.</summary>
    static Phrase AmountOf(ItemReward reward) => reward.Item == ItemName.money ? $"x{Kit.Amount(reward.Amount)}" : reward.AmountText;

    Art Hero()
    {
        if (IsChest)
            return new ChestArt(ChestLength, TierOfChest());

        // A single item shows its own icon, with endless hearts drawn specially. The crown stands
        // for a card without items, which is a benefits step.
        return Items is [var single]
            ? single.Item == ItemName.heart_with_second ? new EndlessHeartArt(IconLength) : single.Icon.At(IconLength, SKColors.White)
            : new IconArt(Icon.Crown, IconLength);
    }

    ChestTier TierOfChest()
    {
        const int greatStep = 5;

        // The finer tiers by step belong to type 1 alone; with any other, a chest depends only on
        // its side.
        if (SeasonPassManager.RemoteConfig.SeasonPassUIType != 1)
            return IsGolden ? ChestTier.Gold : ChestTier.Wood;

        // Steps 5, 10 and 30 give the entries 0, 1 and 5. Step 3 would give -1 and step 35 would
        // give 6, so Clamp holds them at the first and the last.
        var (free, golden) = chests[Math.Clamp(step / greatStep - 1, 0, chests.Length - 1)];
        return IsGolden ? golden : free;
    }

    void Refresh(bool animated)
    {
        // The order decides: a claimed reward stays claimed whatever else holds, and a golden one
        // without the pass needs the pass even if the keys have reached it.
        State = Season.IsClaimed(step, IsGolden) ? SeasonRewardState.Claimed
            : IsGolden && !Season.IsVip ? SeasonRewardState.NeedsPass
            : IsReached ? SeasonRewardState.Claimable
            : SeasonRewardState.Locked;
        background.Art = new SeasonRewardCardArt(IsGolden, State);
        var isClaimable = State == SeasonRewardState.Claimable;
        claim.SetActive(isClaimable);
        // The claim button covers the place of the amount and the sign, so they give way to it.
        amount.Object.SetActive(!isClaimable);
        status.Object.SetActive(!isClaimable);
        // Claimable falls to the last case too, but its sign is hidden then.
        status.Art = State switch
        {
            SeasonRewardState.Claimed => new DoneArt(70),
            SeasonRewardState.NeedsPass => new SeasonPadlockArt(TreasuryColors.Violet),
            _ => new SeasonPadlockArt(SeasonPadlockArt.NeedsKeys),
        };
        status.Object.Transform.Size = status.PreferredSize;
        status.CentredAt(mark.X, mark.Y);
        if (animated)
            status.Pop();
    }

    void OnRewardClicked()
    {
        this.Beat(0.94f);
        // While a card pack is opening, a claimable card falls through to Explain, which ignores
        // it unless it is a chest.
        if (State == SeasonRewardState.Claimable && SeasonPassRewardController.Instance is { IsOpeningPack: false })
            ClaimReward();
        else if (State == SeasonRewardState.NeedsPass && IsBenefits)
            SeasonPassUiController.Instance!.ShowBuy(SeasonPassAnalytics.IntroductionLocation);
        else
            SeasonPassMainCanvas.Instance!.Explain(this);
    }

    void ClaimReward()
    {
        var controller = SeasonPassRewardController.Instance!;
        // A refused claim leaves the card as it was and raises no event. The canvas then takes the
        // tutorial away, so that the page can still be used.
        if (!controller.TryClaimSteps(SeasonPassClaimPersistence.CurrentCycleId, [SeasonPassClaimRequest.For(rewards, step, IsGolden)], out var claims))
        {
            SeasonPassMainCanvas.Instance!.OnClaimRefused();
            return;
        }

        // The claim is in the season by now, so this turns the state to Claimed and lets the sign
        // pop.
        Refresh(animated: true);
        controller.PresentClaims(claims, opensPacksNow: true);
        SeasonPassMainCanvas.Instance!.PresentClaim(this, Items);
        SeasonPassAnalytics.SendRewardCollected(step, IsGolden);
        // Raised last, after the rewards have begun to fly from this card, as its listeners redraw
        // the track and the home button.
        SeasonPassEventTypes.RewardClaimed.Raise(step);
    }
}
