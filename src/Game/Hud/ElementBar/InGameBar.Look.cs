/*
 * Builds the strip and offers two ways to fill it: ShowElement sets the icon and caption,
 * ShowShare the bar and its text. Both write to parts that BuildLook creates, so it has to run
 * before them.
 */
using Element = Quenmarsh.Vellacor.Endless.InGameBar.IngameElementsEnum;

namespace Quenmarsh.Vellacor.Endless;

partial class InGameBar
{
    const float Height = 128;
    const float IconLength = 116;
    const float BarWidth = 640;
    const int SampleCoin = 7;

    ProgressBar bar;
    Picture icon;
    Label caption;

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(StripWidth, Height);
        caption = Kit.Sentence(Object, size: 34).Aligned(TextAlign.Left).At(16, 30, BarWidth);
        bar = Kit.Bar(Object, BarWidth, Palette.Purple, height: 48).At(12, 62);
        // Glow and icon share one centre, 72 short of the strip's width and 64 down, so they must
        // move together.
        Kit.Glow(Object, 0.7f * IconLength).CentredAt(StripWidth - 72, Height / 2);
        icon = Kit.Picture(Object, new IconArt(Icon.Gift, IconLength)).CentredAt(StripWidth - 72, Height / 2);
        ShowShare(0);
    }

    /// <summary>
    /// None and ColoredSlot have no arm of their own and get the paints.
    /// </summary>
    static Art IconOf(Element element) => element switch
    {
        Element.Hidden => Coin(CoinKind.Hidden),
        Element.Rainbow => Coin(CoinKind.Rainbow),
        Element.Iced => Coin(CoinKind.Iced),
        Element.Sticked => Coin(CoinKind.Tied),
        Element.ShutteredVudo => new IconArt(Icon.LockWithKey, IconLength),
        Element.ShutteredSlot => new IconArt(Icon.Lock, IconLength),
        Element.FrozenSlot => new IconArt(Icon.Snowflake, IconLength),
        Element.GlassBlocker => new IconArt(Icon.Window, IconLength),
        _ => new IconArt(Icon.Paints, IconLength),
    };

    static CoinArt Coin(CoinKind kind) => new(SampleCoin, IconLength / 2, kind);

    void ShowElement(Element element, bool isReached)
    {
        icon.Art = IconOf(element);
        caption.Text = Texts.Get(isReached ? "ElementBar_Unlocked" : "ElementBar_Next");
    }

    /// <summary>
    /// The bar gets the exact share, the text a whole percentage: 0.456 shows "46%". Halves round
    /// to the even number, so 0.125 shows "12%". Nothing is clamped here.
    /// </summary>
    void ShowShare(float share) => (bar.Share, bar.Text) = (share, $"{MathF.Round(100 * share)}%");
}
