/*
 * Opens a sample popup, with a button on the stage that opens it again once it is closed.
 */
namespace Gallery;

partial class Parts
{
    public static void Popup(SceneObject stage)
    {
        var popup = Kit.Popup(stage, "TITLE");
        Kit.Sentence(popup.Content, "Text on the sheet is ink, and goes on in the next line where it is longer than the sheet.");
        var row = Kit.Row(popup.Content);
        Kit.PriceButton(row, "900", Palette.Blue);
        Kit.AdButton(row, "FREE", Palette.Blue);
        Kit.Button(popup.Content, "CONTINUE");
        var again = Kit.Button(stage, "OPEN", Palette.Blue).CentredAt(540, 1800);
        // Added after the popup, the button would be drawn over it; as first sibling it lies
        // behind.
        again.Object.SetAsFirstSibling();
        again.Clicked += () => popup.Open();
    }
}
