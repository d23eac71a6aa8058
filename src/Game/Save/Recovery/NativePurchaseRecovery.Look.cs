/*
 * Builds a screen whose only action is closing the game, with a picture and a sentence on a sheet
 * above a full-screen cover.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class NativePurchaseRecovery
{
    protected override void BuildLook()
    {
        var cover = Kit.Picture(this, new BackdropArt(Screen.Width, Screen.Height));
        // Keeps touches beside the sheet from reaching what lies beneath.
        cover.CatchesTouches = true;
        var sheet = Kit.Picture(this, new SheetArt(920, 820));
        Kit.Picture(sheet, new IconSceneArt(812, 340, Palette.Blue, "turning-arrows")).At(54, 54);
        Kit.Sentence(sheet, Texts.Get("System_PurchaseRestartRequired"), 52).At(460, 500, 780);
        Kit.Button(sheet, Texts.Get("System_CloseGame")).At(210, 616, 500, 132).Clicked = Runtime.Current.Host.Close;
    }
}
