/*
 * Arranges the title and price on the face of the play-on button. Show sets the texts, colours and
 * coin, then Arrange measures both labels and chooses one row or two lines. IsFree is read from
 * the coin's visibility, so the coin must be switched before Arrange runs.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The title and price of the play-on button: in one row in English if they stay readable, otherwise stacked.</summary>
public sealed class NoMoreMovesMiniButtonLayout : Component, ILanguageChanged
{
    const float Width = NoMoreMovesPlayOnButton.Width - 64;
    const float LineHeight = 56;
    const float Height = 104;
    const float TitleSize = 50;
    const float PriceSize = 42;
    const float SmallestSize = 32;
    const float SmallestRowSize = 45;
    const float CoinSide = 50;
    const float Gap = 12;

    /// <summary>Room for a label's outline.</summary>
    const float Padding = 8;

    Label title = null!;
    Label priceText = null!;
    Picture coin = null!;

    public bool IsStacked { get; private set; }

    bool IsFree => !coin.Object.ActiveSelf;

    float CoinWidth => IsFree ? 0 : CoinSide;

    /// <param name="price">0 shows the free label.</param>
    public void Show(int price, SKColor buttonColor)
    {
        var style = ButtonArt.Text(TitleSize, buttonColor);
        title.Style = style;
        priceText.Style = price > 0 ? style : style with { Color = Palette.Glow };
        priceText.Text = price > 0 ? $"{price}" : Texts.Get("Slot_Free");
        coin.Object.SetActive(price > 0);
        Arrange();
    }

    void ILanguageChanged.LanguageChanged()
    {
        // A hidden layout can wait, as the play-on button calls Show whenever it becomes active.
        if (Object.IsActive)
            Arrange();
    }

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Width, Height);
        title = Kit.Title(Object, Texts.Get("Restart_PlayOn"), TitleSize);
        priceText = Kit.Title(Object, size: PriceSize);
        title.SmallestSize = priceText.SmallestSize = SmallestSize;
        coin = Kit.Picture(Object, new IconArt(Icon.Coin, CoinSide));
    }

    static float WidthOf(Label label) => label.PreferredSize.X + Padding;

    void Arrange()
    {
        // Both labels go back to full size before measuring, because an earlier arrangement may
        // have left them smaller.
        title.FontSize = priceText.FontSize = TitleSize;
        var room = Width - Gap - CoinWidth - 2 * Padding;
        // The largest size at which both labels fit in a row, never above TitleSize. With a coin,
        // room is 330 - 12 - 50 - 16 = 252; labels measuring 300 together give 50 * 252 / 300 =
        // 42, which is below 45 and therefore stacked.
        var rowSize = TitleSize * Math.Min(1, room / (title.PreferredSize.X + priceText.PreferredSize.X));
        // In English a free price stays in the row, however small the size gets.
        IsStacked = TextSettings.Current.Language != "en" || (!IsFree && rowSize < SmallestRowSize);
        if (IsStacked)
            ArrangeStacked();
        else
            ArrangeRow(rowSize);
    }

    void ArrangeRow(float fontSize)
    {
        const float Top = (Height - LineHeight) / 2;

        title.FontSize = priceText.FontSize = fontSize;
        var left = (Width - WidthOf(title) - Gap - CoinWidth - WidthOf(priceText)) / 2;
        title.Object.Transform.PlaceAt(left, Top, WidthOf(title), LineHeight);
        PlacePrice(left + WidthOf(title) + Gap, Top, WidthOf(priceText));
    }

    void ArrangeStacked()
    {
        // Only the price gets smaller; the title keeps the size set by Arrange and has the whole
        // width.
        priceText.FontSize = PriceSize;
        title.Object.Transform.PlaceAt(0, 0, Width, LineHeight);
        // Limited to the space beside the coin, so that the left position below can't become
        // negative.
        var priceWidth = Math.Min(WidthOf(priceText), Width - CoinWidth);
        PlacePrice((Width - CoinWidth - priceWidth) / 2, Height - LineHeight, priceWidth);
    }

    /// <summary>
    /// CoinWidth is 0 for a free price, so the text then starts at left itself, where the hidden
    /// coin would be.
    /// </summary>
    void PlacePrice(float left, float top, float priceWidth)
    {
        coin.CentredAt(left + CoinSide / 2, top + LineHeight / 2);
        priceText.Object.Transform.PlaceAt(left + CoinWidth, top, priceWidth, LineHeight);
    }
}
