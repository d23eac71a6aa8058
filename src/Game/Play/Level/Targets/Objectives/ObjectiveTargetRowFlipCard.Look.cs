/*
 * Builds a card with two faces on one plaque: the front has the coin, caption, count and check
 * mark, the back a star. The faces are children of the background, so they move with it. ShowGoal
 * and ShowCount then change only art and text, as the card has one width for all roles.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class ObjectiveTargetRowFlipCard
{
    const float Width = 344;
    const float TextX = 226;

    Picture background;
    SceneObject frontFace;
    SceneObject backFace;
    Picture vudoImage;
    Label countText;
    Picture checkmark;

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Width, ObjectivePlaqueArt.Height);
        background = Kit.Picture(Object, new ObjectivePlaqueArt(Palette.Gold, Width));
        frontFace = background.Object.AddChild("Front");
        frontFace.Transform.Fill();
        vudoImage = Kit.Picture(frontFace, CoinOf(1)).CentredAt(68, ObjectivePlaqueArt.Height / 2);
        CaptionLabel = Kit.Number(frontFace, size: 30).At(TextX, 38, 200);
        CaptionLabel.Style = new TextStyle("name", 30, Palette.Ink);
        countText = Label.Add(frontFace, "", new TextStyle("display", 56, Palette.Ink)).At(TextX, 88);
        // Shares the count's place.
        checkmark = Kit.Picture(frontFace, new DoneArt(62)).CentredAt(TextX, 88);
        backFace = Kit.Picture(background, new IconArt(Icon.ShiningStar, 104)).Object;
        // Comes last, once the parts exist.
        ResetLook();
    }

    protected override void ShowGoal(DDA_LevelDifficultyType difficulty)
    {
        background.Art = new ObjectivePlaqueArt(ObjectivePlaqueArt.FrameOf(difficulty), Width);
        vudoImage.Art = CoinOf(VudoNumber);
        // A helping goal uses its own caption; other roles state how many coins to get.
        CaptionLabel.Text = Role == ObjectiveRole.Helping ? Caption : Texts.Get("Objective_GetFormat", RequiredCount);
    }

    protected override void ShowCount() => countText.Text = $"{ShownCount}/{RequiredCount}";

    static RingedCoinArt CoinOf(int number) => new(number, 46, 5, SKColors.White);
}
