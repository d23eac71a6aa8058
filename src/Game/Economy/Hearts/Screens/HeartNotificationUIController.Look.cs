/*
 * Builds the popup: a hero picture with a bell, an arrow and a heart tile, then the text and the
 * button that starts the permission request. The tile has no amount until ShowAmount sets it on
 * activation.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class HeartNotificationUIController
{
    RewardTile reward;

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("Heart_NotificationTitle"), Palette.Pink);
        var hero = Kit.Picture(popup.Content, new SunburstArt(812, 340, Palette.Purple));
        Kit.Picture(hero, new IconArt(Icon.Bell, 230)).CentredAt(190, 170);
        Kit.Picture(hero, GlyphArt.OnButton(Glyph.Next, 110, Palette.Purple));
        reward = Kit.RewardTile(hero, Icon.Heart, "", TileArt.Rose, 230).CentredAt(622, 166);

        Kit.Sentence(popup.Content, Texts.Get("Heart_NotificationText"), 40);
        Kit.Button(popup.Content, Texts.Get("Heart_NotificationAllow"), width: 520, height: 142).Clicked = OnClickConfirmButton;
    }
}
