/*
 * Builds and paints one linked bonus row. BuildLook creates the claimed mark, the lock and the ad
 * button on the same spot, and SetItemState in the other half of the class shows the one that
 * fits. ShowReward and ShowPlate swap the art when the reward or state changes.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class DailyBonusItemUI
{
    public const float Width = 724;
    public const float Height = 144;
    /// <summary>
    /// The row height of 144 plus a gap of 18; the chain beside the rows uses it to line up its
    /// dots.
    /// </summary>
    public const float Step = 162;

    const float Middle = Height / 2;
    const float IconSize = 130;
    const int MaxTowers = 3;

    static readonly SKColor claimedColor = SKColor.Parse("#CDEBB4");

    Picture plate;
    Label rewardAmount;
    Label rewardName;
    SceneObject claimed;
    SceneObject lockedButton;
    DailyBonusFreeRewardButton dailyBonusFreeRewardButton;
    SKColor lockedColor = TileArt.Gold;

    public Picture Icon { get; private set; }

    protected override void BuildLook()
    {
        plate = Kit.Picture(Object, new TileArt(Width, Height + 4, TileArt.Gold));
        Kit.Glow(Object, 76, SKColors.White, 0).CentredAt(98, Middle);
        Icon = Kit.Picture(Object, new CoinPileArt(IconSize, 1)).CentredAt(98, Middle - 2);
        rewardAmount = Kit.Number(Object, size: 64, on: Palette.Ink).Aligned(TextAlign.Left).At(196, Middle - 18, 240);
        rewardName = Kit.Sentence(Object, size: 31).Aligned(TextAlign.Left).At(196, Middle + 40, 256);

        claimed = Object.AddChild("Claimed").At(454, 0, 250, Height);
        Kit.Picture(claimed, new DoneArt(56)).CentredAt(38, Middle);
        var claimedText = Kit.Number(claimed, Texts.Get("DailyBonus_Claimed"), 42).Aligned(TextAlign.Left).At(80, Middle, 170);
        claimedText.Style = new TextStyle("display", 42, Palette.Green.Dark(0.45f));

        lockedButton = Kit.Picture(Object, ButtonArt.Disabled(248, 96)).At(454, Middle - 48);
        Kit.Picture(lockedButton, new IconArt(UiKit.Icon.Lock, 66)).CentredAt(124, 42);

        var adButton = Kit.AdButton(Object, Texts.Get("DailyBonus_Free"), Palette.Blue, 256, 108).At(452, Middle - 54).Object;
        // Hidden until SetItemState opens the row, as the state starts as None.
        adButton.SetActive(false);
        // The index is copied here, so BonusIndex must be set before the look is built; a later
        // change wouldn't reach the button.
        dailyBonusFreeRewardButton = adButton.Add<DailyBonusFreeRewardButton>(button => button.bonusIndex = BonusIndex);
    }

    void ShowReward(ItemReward reward)
    {
        // Coin rows 1 to 4 pass 1, 2, 3 and 3 to the pile art.
        Icon.Art = reward.IsHeart ? reward.Icon.At(IconSize, SKColors.White) : new CoinPileArt(IconSize, Math.Min(BonusIndex, MaxTowers));
        rewardName.Text = Texts.Get(reward.IsHeart ? "DailyBonus_EndlessHearts" : "DailyBonus_Gold");
        // Only stored here and painted by ShowPlate, so SetItem has to run before SetItemState for
        // a locked row to get its colour.
        lockedColor = reward.IsHeart ? TileArt.Rose : BonusIndex > MaxTowers ? TileArt.Lilac : TileArt.Gold;
    }

    void ShowPlate()
    {
        // None falls through to the claimed colour, matching the claimed mark that SetItemState
        // shows for it.
        plate.Art = State == DailyBonusItemState.Open
            ? new RowArt(Width + 18, Height, Mine: true)
            : new TileArt(Width, Height + 4, State == DailyBonusItemState.Lock ? lockedColor : claimedColor);
        // The open art is 742 wide and the others 724, so the size has to follow each change of
        // art.
        plate.Object.Transform.Size = plate.PreferredSize;
    }
}
