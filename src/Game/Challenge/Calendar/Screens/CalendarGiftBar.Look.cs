/*
 * Builds the gift bar's track, won counter, chests and tooltip, and holds the geometry that places
 * them. Refresh in the other half of the class supplies the shares: chests are put at their
 * milestones' shares, while ShowFill moves the fill and the counter together on each tween step.
 * Both use the same left edge and width, so they stay aligned.
 */
using SkiaSharp;

namespace Quenmarsh.Calendar;

partial class CalendarGiftBar
{
    const float BarLeft = 140;
    const float BarMaxWidth = 800;
    const float BarY = 672;
    const float BarHeight = 48;
    const float LastChestInset = 12;
    const int ShortestCounter = 144;
    const int LongestCounter = 208;
    const int CounterMargins = 16;

    /// <summary>
    /// Indexed by tier order, so each entry of HomepageChestUI.Tiers needs a length here.
    /// </summary>
    static readonly float[] chestLengths = [122, 128, 138, 172];

    ProgressBar bar;
    Picture counter;
    Label levelCompleteCountText;
    HomepageChestUI[] chests;
    GiftShowPopup giftPopup;

    protected override void BuildLook()
    {
        // The rays share the x of a chest at share 1: 140 + 800 - 12 = 928.
        Kit.Rays(Object, Palette.Glow, 170, 0.95f, 12).CentredAt(BarLeft + BarMaxWidth - LastChestInset, BarY - 112).Object.Add<UnclippedContent>();
        Kit.Chip(Object, SKColors.White, BarMaxWidth + 12, BarHeight + 12).CentredAt(BarLeft + BarMaxWidth / 2, BarY);
        bar = Kit.BackdropBar(Object, BarMaxWidth, Palette.Orange, BarHeight).At(BarLeft, BarY - BarHeight / 2);
        counter = Kit.Picture(Object, new WonCounterArt(ShortestCounter));
        levelCompleteCountText = Kit.Number(counter, size: 34, on: Palette.Orange.Dark(0.55f));
        chests = [.. HomepageChestUI.Tiers.Select(AddChest)];
        giftPopup = Object.Add<GiftShowPopup>();
        // Needs the bar and counter built above. Refresh tweens from the current share, so the
        // first fill grows from zero.
        ShowFill(0);
    }

    /// <summary>
    /// A share of 0.28 gives x 364; a share of 1 is held 12 short of the bar's end, at 928.
    /// </summary>
    static void PlaceChest(HomepageChestUI chest, float share) => chest.CentredAt(BarLeft + MathF.Min(BarMaxWidth * share, BarMaxWidth - LastChestInset), BarY);

    HomepageChestUI AddChest(ChestTier tier, int order) => Object.AddChild($"Chest {order + 1}").At(0, 0, 0, 0).Add<HomepageChestUI>(
        chest => (chest.Tier, chest.Length, chest.Clicked) = (tier, chestLengths[order], () => ShowGiftPopup(order)));

    /// <summary>The tag is as long as the text in the player's language.</summary>
    void ShowWon(int won)
    {
        levelCompleteCountText.Text = Texts.Get("Calendar_WonCount", won);
        // Measured after the text is set. A text 100 wide gives 116, raised to 144; one 150 wide
        // gives 166; one 300 wide is held at 208, with 192 left for the label.
        var width = Math.Clamp((int)levelCompleteCountText.PreferredSize.X + CounterMargins, ShortestCounter, LongestCounter);
        counter.Art = new WonCounterArt(width);
        counter.Object.Transform.Size = new Vector2(width, WonCounterArt.Height);
        levelCompleteCountText.At(width / 2, 40, width - CounterMargins);
    }

    void ShowFill(float share)
    {
        bar.Share = share;
        // The counter stops at share 0.95, x 900, while the bar itself can still fill to 1.
        counter.CentredAt(BarLeft + BarMaxWidth * MathF.Min(share, MaxCounterShare), BarY + 50);
    }
}
