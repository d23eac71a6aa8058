/*
 * Assembles the popup: a big heart carrying the count, a HeartRow, a description and the
 * HeartOffers, with the golden pass card added below.
 */
using Quenmarsh.SeasonPass;

namespace Quenmarsh.Vellacor.Endless;

partial class NotEnoughHeartUIController
{
    Picture bigHeart;
    Label heartCountText;
    Label description;

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("Heart_Title"), Palette.Pink);
        popup.Sheet.Transform.AnchoredPosition = new Vector2(0, -70);
        Kit.Glow(popup.Prize, 260);
        bigHeart = Kit.Picture(popup.Prize, new IconArt(Icon.Heart, 340));
        heartCountText = Kit.Title(bigHeart, size: 150, on: Palette.Red).At(170, 160);

        popup.Content.AddChild("Hearts").Add<HeartRow>();
        description = Kit.Sentence(popup.Content, size: 40);
        // The pass has its own card here, so the flag keeps HeartOffers from showing its pass
        // button too.
        popup.Content.AddChild("Offers").Add<HeartOffers>(static offers => offers.HasGoldenPassCard = true);
        SeasonPassLifesaver.AddBelow(popup);
    }
}
