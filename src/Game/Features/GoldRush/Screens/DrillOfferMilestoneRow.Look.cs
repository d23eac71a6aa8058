/*
 * Builds the parts of a milestone row and redraws them from its state. The right side holds the
 * reward, the claim button and the claimed mark in the same place, and ShowSide shows the one that
 * fits. ShowProgress draws the rest from a number of wins that may be fractional, because the fill
 * animation calls it at every step. Both are called by Configure, which sets State first, since
 * ShowProgress reads the target, the tier and the claim from there.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class DrillOfferMilestoneRow
{
    const float CartLength = 172;
    const float BarWidth = 456;
    const float BarHeight = 44;
    const float PillLeft = 736;
    /// <summary>
    /// The claim button's centre, 712 + 270 / 2, so that the claimed mark and the rising amount
    /// appear right where the button was.
    /// </summary>
    const float ClaimCentreX = 847;

    /// <summary>
    /// The night colours belong to a row that is still filling, the earth colours to one that is
    /// full or claimed.
    /// </summary>
    static readonly SKColor nightInk = SKColor.Parse("#2E1658");
    static readonly SKColor earthInk = SKColor.Parse("#8A3A10");
    static readonly SKColor nightTrack = SKColor.Parse("#2A1552");
    static readonly SKColor earthTrack = SKColor.Parse("#B25A16");

    Button button;
    Picture background;
    Picture cart;
    Label title;
    Picture track;
    Picture fill;
    Label progressText;
    SceneObject price;
    Picture pill;
    Label amount;
    Picture padlock;
    SceneObject claimButton;
    Label claimAmount;
    SceneObject claimedMark;

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(MilestoneRowArt.Width, MilestoneRowArt.Height + 8);
        background = Kit.Picture(Object, new MilestoneRowArt(IsFull: false)).At(0, 0);
        // Lets a tap anywhere on the row count, which a full but locked cart needs as it has no
        // claim button.
        background.CatchesTouches = true;
        button = Object.Add<Button>(button => button.Clicked = () => Tapped?.Invoke(this));
        cart = Kit.Picture(Object, new MineCartArt(CartLength, GoldRushColors.MetalOf(DrillOfferTier.Dolphin), 0)).CentredAt(110, 70);
        title = Kit.Number(Object, size: 42, on: nightInk).Aligned(TextAlign.Left).At(228, 38, BarWidth);
        track = Kit.Picture(Object, new ChipArt(BarHeight, nightTrack)).At(226, 66, BarWidth, BarHeight);
        fill = Kit.Picture(track, new FillArt(BarHeight, Palette.Gold)).At(FillArt.Inset, FillArt.Inset);
        progressText = Kit.Number(track, size: 32, on: SKColor.Parse("#6A2E10"));

        price = Object.AddChild("Reward");
        price.Transform.Fill();
        pill = Kit.Picture(price, new ChipArt(66, nightTrack)).At(PillLeft, 28, 236, 66);
        Kit.Picture(price, new IconArt(Icon.Coin, 84)).CentredAt(742, 61);
        amount = Kit.Number(price, size: 46, on: nightInk);
        padlock = Kit.Picture(price, new IconArt(Icon.Lock, 70));
        PlacePadlock();
        BuildClaim();
    }

    void BuildClaim()
    {
        var claim = Kit.Button(Object, "", width: 270, height: 104).At(712, 14);
        // Takes the same way as a tap on the row, so the popup decides in one place what a tap
        // does.
        claim.Clicked = () => Tapped?.Invoke(this);
        claimButton = claim.Object;
        Kit.Title(claim.Face, Texts.Get("DrillOffer_Claim"), 42, Palette.Green).At(135, 36, 230).Case = LetterCase.Upper;
        Kit.Picture(claim.Face, new IconArt(Icon.Coin, 38, 0)).CentredAt(102, 72);
        claimAmount = Kit.Title(claim.Face, size: 32, on: Palette.Green).Aligned(TextAlign.Left).At(126, 72, 120);

        claimedMark = Object.AddChild("Claimed");
        claimedMark.Transform.Size = new Vector2(270, 80);
        claimedMark.CentredAt(ClaimCentreX, 66);
        Kit.Picture(claimedMark, new DoneArt(60)).CentredAt(42, 40);
        var word = Kit.Number(claimedMark, Texts.Get("DrillOffer_Claimed"), 42).Aligned(TextAlign.Left).At(84, 40, 184);
        word.Style = new TextStyle("display", 42, SKColor.Parse("#7A3410"));
    }

    void ShowProgress(float value)
    {
        var isFull = value >= State.Target || State.IsClaimed;
        // A claimed row is drawn full whatever the value. A target of 0 is full from value 0 on,
        // so it never gets to the division.
        var share = isFull ? 1 : Math.Clamp(value / State.Target, 0, 1);
        background.Art = new MilestoneRowArt(isFull);
        // Rounding up puts something in the cart from the first bit of progress. If FullLoad were
        // 10, a share of 0.01 would give 1 and a share of 1 would give 9.99, so 10. The factor
        // keeps a product that lands a hair above a whole number from being rounded up to the
        // next. A claimed cart is empty although its bar is full.
        cart.Art = new MineCartArt(CartLength, GoldRushColors.MetalOf(State.Tier), State.IsClaimed ? 0 : (int)MathF.Ceiling(MineCartArt.FullLoad * share * 0.999f));
        title.Style = title.Style with { Outline = isFull ? earthInk : nightInk };
        track.Art = new ChipArt(BarHeight, isFull ? earthTrack : nightTrack);
        var art = new FillArt(BarHeight, isFull ? Palette.Green : Palette.Gold);
        fill.Art = art;
        fill.At(FillArt.Inset, FillArt.Inset, art.Length(BarWidth, share), art.Size.Height);
        fill.Object.SetActive(share > 0);
        // Wins beyond the target aren't shown: 7 of 5 reads 5/5. During a fill the value is
        // rounded, so 2.4 of 5 reads 2/5.
        var shown = isFull ? State.Target : Math.Clamp((int)MathF.Round(value), 0, State.Target);
        progressText.Text = $"{shown}/{State.Target}";
        progressText.Style = progressText.Style with { Outline = SKColor.Parse(isFull ? "#1E5A24" : "#6A2E10") };
        amount.Style = amount.Style with { Outline = isFull ? earthInk : nightInk };
        pill.Art = new ChipArt(66, isFull ? SKColor.Parse("#A8480E").Fade(0.55f) : nightTrack);
    }

    /// <summary>The right side: the gold to win, the button that takes it, or the tick.</summary>
    void ShowSide(MilestoneRowState state)
    {
        // Exactly one of the three shows as long as a state isn't both claimed and claimable,
        // which is why a claim sets the one and clears the other together.
        price.SetActive(!state.IsClaimed && !state.IsClaimable);
        claimButton.SetActive(state.IsClaimable);
        claimedMark.SetActive(state.IsClaimed);
        claimAmount.Text = amount.Text = Kit.Amount(state.Reward);
        padlock.Object.SetActive(state.HasPadlock);
        // With a padlock the pill ends at 736 + 182 = 918, just before the padlock, whose left
        // edge is at 956 - 35 = 921.
        var width = state.HasPadlock ? 182 : 236;
        pill.At(PillLeft, 28, width, 66);
        // The coin covers the pill's left end, so the amount sits 22 right of the pill's middle:
        // at 849 with a padlock and at 876 without.
        amount.At(PillLeft + width / 2 + 22, 61, width - 56);
    }

    void PlacePadlock()
    {
        // Kept apart from BuildLook because the unlock animation moves the padlock to another
        // parent and has to put it back here afterwards.
        padlock.CentredAt(956, 57);
        padlock.Object.Transform.Angles = new Vector3(0, 0, -8);
    }

    /// <summary>Shows the amount above the row's right end. It rises and fades.</summary>
    void ShowClaimedAmount(int reward)
    {
        const float popSeconds = 0.18f, waitSeconds = 0.5f, riseSeconds = 1, fadeSeconds = 0.5f, riseHeight = 120;

        // Each claim gets a label of its own, which is destroyed when its tween ends or is killed.
        var floating = Kit.Number(Object, Texts.Get("DrillOffer_ClaimedAmountFormat", Kit.Amount(reward)), 64, SKColor.Parse("#4A1230")).At(ClaimCentreX, 20, 400);
        floating.Style = floating.Style with { Color = Palette.Glow, LowerColor = Palette.Gold };
        floating.Object.Transform.Scale = new Vector3(0.9f);
        var end = floating.Object.Transform.AnchoredPosition.Y + riseHeight;
        new TweenRow(floating)
            .Append(floating.ScaleTo(1, popSeconds).With(Ease.OutBack))
            .Interval(waitSeconds)
            .Append(floating.SlideYTo(end, riseSeconds))
            .Join(floating.FadeTo(0, fadeSeconds).After(riseSeconds - fadeSeconds))
            .Unscaled()
            .OnKill(floating.Object.Destroy);
    }
}
