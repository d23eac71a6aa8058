/*
 * Builds the look of the account page: a castle above the sheet, and two columns in it, one for a
 * linked account and one for a guest. BuildLook fills the fields, which Show in the other half of
 * the class then updates. Buttons do no work themselves but pass an action through Acted, which
 * CloudAccountSettings sets when it opens the page.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

partial class CloudAccountPage
{
    const float Wide = 812;

    CloudCastle castle;
    SceneObject linked;
    SceneObject guest;
    Label accountName;
    Picture statusSign;
    Label status;
    Label otherDevice;
    Label notice;
    CandyButton signOutButton;
    CandyButton signInButton;

    protected override void BuildLook()
    {
        var popup = AddPopup(Texts.Get("CloudAccount_AccountTitle"), Palette.Blue);
        castle = CloudCastle.Add(popup);
        MakeBackButton(popup);
        linked = Kit.Column(popup.Content, 30);
        guest = Kit.Column(popup.Content, 26);
        BuildLinked();
        BuildGuest();
        // Both columns start hidden. Show switches columns when the one it needs is inactive, so
        // its first call turns on the right one.
        linked.SetActive(false);
        guest.SetActive(false);
    }

    /// <summary>The page leads back to another, so its button is a blue arrow on the left.</summary>
    internal static void MakeBackButton(PopupSheet popup)
    {
        // The close button is reused and its click is left alone; just its place, colour and sign
        // change.
        var button = popup.CloseButton.CentredAt(32, 24);
        (button.Color, button.Sign) = (Palette.Blue, Glyph.Back);
    }

    void BuildLinked()
    {
        var tile = Kit.Picture(linked, new TileArt(Wide, 236, SKColor.Parse("#BFE6FF"))).Object;
        ProfileAvatarViewer.Add(tile, 168, isPlayer: true).CentredAt(130, 116);
        accountName = Kit.Heading(tile, size: 47, on: SKColor.Parse("#2E8BE6")).At(506, 64, 560);
        // The name comes from the player's identity, so anything in it that looks like a tag is to
        // be shown as plain text.
        accountName.ReadsTags = false;
        statusSign = Kit.Picture(tile, new DoneArt(46)).CentredAt(262, 158);
        status = Kit.Sentence(tile, size: 36, color: Palette.OnBackdrop).Aligned(TextAlign.Left).At(302, 110, 490, 96);

        AddSentence(linked, "CloudAccount_Kept");
        otherDevice = AddSentence(linked, "CloudAccount_OtherDevice");
        signOutButton = QuietButton.Add(linked, new DoorArt(100), Texts.Get("CloudAccount_SignOut"), Wide, 124, 54);
        // Acted is read at the click, not here, as it may be set after the look is built. The text
        // must match the SignOut constant in CloudAccountSettings.
        signOutButton.Clicked = () => Acted?.Invoke("signout");
    }

    void BuildGuest()
    {
        var title = AddSentence(guest, "CloudAccount_SaveProgressTitle", 62);
        // Replaces the style made for size 62, so the text is 58 high in a box of 62.
        title.Style = new TextStyle("display", 58, Palette.Ink);
        AddSentence(guest, "CloudAccount_SaveProgressHint");
        signInButton = Kit.Button(guest, Texts.Get("CloudAccount_GoogleSignIn"), Palette.Green, Wide, 156, 80);
        signInButton.Clicked = () => Acted?.Invoke(CloudProviders.Google);

        var tile = Kit.Picture(guest, new TileArt(Wide, 104, TileArt.Gold)).Object;
        Kit.Picture(tile, new IconArt(Icon.Warning, 62)).CentredAt(62, 50);
        // Show gives this label and the linked column's status the same text, as one of the two
        // columns is hidden.
        notice = Kit.Sentence(tile, size: 33, color: Palette.OnMaple).Aligned(TextAlign.Left).At(112, 8, Wide - 136, 86);
    }

    static Label AddSentence(SceneObject parent, string key, float size = 37)
    {
        var label = Kit.Sentence(parent, Texts.Get(key), size);
        label.Object.Transform.Size = new Vector2(Wide, size);
        label.Object.Add<LayoutElement>(element => element.PreferredWidth = Wide);
        return label;
    }
}
