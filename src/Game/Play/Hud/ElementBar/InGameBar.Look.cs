/*
 * Builds the strip with caption, bar and icon, and supplies the methods that InGameBar uses to
 * update it. WhenActive calls ShowElement for the icon and caption, then the fill tween calls
 * ShowShare at each step. The gift icon and the empty bar are only the starting state.
 */
using Element = Quenmarsh.Vellacor.Endless.InGameBar.IngameElementsEnum;

namespace Quenmarsh.Vellacor.Endless;

partial class InGameBar
{
    const float Height = 128;
    const float IconLength = 116;
    const float BarWidth = 640;

    ProgressBar bar;
    Picture icon;
    Label caption;

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(StripWidth, Height);
        caption = Kit.Sentence(Object, size: 34).Aligned(TextAlign.Left).At(16, 26, BarWidth);
        bar = Kit.Bar(Object, BarWidth, Palette.Purple, height: 56).At(12, 58);
        Kit.Glow(Object, 0.7f * IconLength).CentredAt(StripWidth - 72, Height / 2);
        icon = Kit.Picture(Object, new IconArt(Icon.Gift, IconLength)).CentredAt(StripWidth - 72, Height / 2);
        ShowShare(0);
    }

    void ShowElement(Element element, bool isReached)
    {
        icon.Art = new ElementIconArt(element, IconLength);
        caption.Text = Texts.Get(isReached ? "ElementBar_UnlockedFormat" : "ElementBar_NextFormat", NameOf(element));
    }

    /// <summary>
    /// The four older coins have text keys that differ from their enum names. The others use the
    /// name itself, so renaming FrozenSlot, for example, would break its lookup.
    /// </summary>
    static Phrase NameOf(Element element) => element switch
    {
        Element.None => "",
        Element.Hidden => Texts.Get("InGameElement_HiddenVudo"),
        Element.Rainbow => Texts.Get("InGameElement_RainbowVudo"),
        Element.Iced => Texts.Get("InGameElement_IcedVudo"),
        Element.Sticked => Texts.Get("InGameElement_StickyVudo"),
        _ => Texts.Get($"InGameElement_{element}"),
    };

    void ShowShare(float share) => (bar.Share, bar.Text) = (share, $"{MathF.Round(100 * share)}%");
}
