/*
 * Builds the gift box screen and works out where its gifts land. BuildLook creates one box picture
 * and one button; ShowBox later swaps the picture's art between closed and opened box, so both
 * share a place and its running motion.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class GiftBoxUI
{
    const float BoxSize = 460;
    const int GiftsPerRow = 4;

    static readonly Vector2 boxPosition = new(0, -120);
    static readonly Vector2 collectPosition = new(0, -550);
    static readonly Vector2 giftStep = new(236, 240);

    Picture giftBox;
    CandyButton openBoxButton;

    /// <summary>
    /// Centres each row on its own number of gifts, so a short last row stays in the middle. With 6
    /// gifts, index 5 gives row 1, column 1 and 2 in the row: x = 236 * 0.5 = 118, y = 240 * 2.25 =
    /// 540.
    /// </summary>
    static Vector2 GiftPosition(int index, int count)
    {
        var (row, column) = Math.DivRem(index, GiftsPerRow);
        var inRow = Math.Min(GiftsPerRow, count - row * GiftsPerRow);
        return giftStep * new Vector2(column - (inRow - 1) / 2f, row + 1.25f);
    }

    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this);
        Picture.Add(Object, new DimmingArt(DimmingArt.UnderRays), "Dimming").Object.Transform.Fill();
        var light = Object.AddChild("Light");
        light.Transform.AnchoredPosition = boxPosition;
        Kit.PrizeGlow(light);
        Kit.Ribbon(Object, Texts.Get("GiftBox_Title"), Palette.Pink, width: 760).CentredAt(Screen.Width / 2, 220);
        giftBox = Kit.Picture(Object, new ChestArt(BoxSize, ChestTier.Gold));
        openBoxButton = Kit.Button(Object, Texts.Get("GiftBox_Open"), width: 480, height: 142, textSize: 72).CentredAt(Screen.Width / 2, 1520);
        openBoxButton.Clicked = OnClickOpenButton;
    }

    void ShowBox(Sign box)
    {
        giftBox.Art = box.At(BoxSize, SKColors.White);
        giftBox.Object.SetActive(true);
    }
}
