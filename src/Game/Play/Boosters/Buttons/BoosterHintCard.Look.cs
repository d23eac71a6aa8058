/*
 * Builds the hint card's backing, icon, sentence and cross, and refills the icon and sentence for
 * the booster being armed. Show calls ShowBooster before it activates the card, so the previous
 * booster's hint doesn't appear first.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class BoosterHintCard
{
    public const float Width = 1032;
    public const float Height = 190;

    const float IconLength = 124;

    Picture icon;
    Label sentence;

    public CandyButton CancelButton { get; private set; }

    protected override void BuildLook()
    {
        Kit.Picture(Object, ButtonArt.Booster(Height) with { Width = Width }).CatchesTouches = true;
        icon = Kit.Picture(Object, new IconArt(Icon.Wand, IconLength)).CentredAt(104, 88);
        sentence = Kit.Sentence(Object, size: 42).At(190, 14, 690, 148);
        CancelButton = Kit.CloseButton(Object).CentredAt(Width - 84, 88);
        CancelButton.Clicked = CancelBooster;
    }

    void ShowBooster(BoosterInfo booster)
    {
        // The hammer itself rests where the icon would be.
        icon.Object.SetActive(booster.Type != BoosterTypes.HAMMER);
        icon.Art = booster.Icon.At(IconLength, Palette.Cream);
        // The text key is built from the booster's name, so a new armed booster needs a matching
        // "Booster_…_Hint" text.
        sentence.Text = Texts.Get($"Booster_{booster.Name}_Hint");
    }
}
