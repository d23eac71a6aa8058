/*
 * Shows a CloudAccountPresentation as a sign, a sentence and a button. CloudAccountSettings adds
 * the card with its handler and calls Show at every refresh, so the card keeps no state of its
 * own. A click sends "open" to that handler, which decides whether the page may open.
 */
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The card in the settings that shows the backup's state and opens the account page.</summary>
sealed class CloudAccountCard : Component
{
    const float SignLength = 60;

    SceneObject root = null!;
    Picture sign = null!;
    Label status = null!;
    CandyButton button = null!;

    /// <param name="root">Hidden while there is nothing to show.</param>
    public static CloudAccountCard Add(SceneObject root, Action<string> handle)
    {
        // The next lines use the button, so BuildLook must have made it by the time Add returns.
        var card = root.AddChild("Cloud account").Add<CloudAccountCard>();
        card.root = root;
        card.button.Clicked = () => handle("open");
        return card;
    }

    public void Show(CloudAccountPresentation state)
    {
        root.SetActive(state.ShowEntry);
        sign.Art = state.Sign(SignLength);
        status.Text = Texts.Get(state.StatusKey);
        button.Text = Texts.Get(state.Linked ? "CloudAccount_Manage" : "CloudAccount_Connect");
        // Offline, paused or failed backups leave the button on, so the player can still open the
        // page and read why.
        button.Interactable = state.StatusKey != "CloudAccount_Working";
    }

    protected override void BuildLook()
    {
        const float Middle = 556;
        Object.Transform.Size = new Vector2(CloudCardArt.Width, CloudCardArt.Height);
        Kit.Picture(Object, new CloudCardArt()).At(0, 0);
        // The tick and the empty button text last until the first Show replaces them.
        sign = Kit.Picture(Object, new DoneArt(SignLength)).CentredAt(CloudCardArt.SignCentre.X, CloudCardArt.SignCentre.Y);
        Kit.Heading(Object, Texts.Get("CloudAccount_Title"), 52, SKColor.Parse("#2E8BE6")).At(Middle, 54, 440);
        status = Kit.Sentence(Object, size: 33, color: Palette.OnBackdrop).At(Middle - 235, 82, 470, 76);
        button = Kit.Button(Object, "", Palette.Green, 450, 106, 52).At(Middle - 225, 164);
        button.StaysBright = true;
    }
}
