/*
 * Lays out the choice as a stack: a row with the play-on and revive buttons, and the give-up
 * button beneath it. BuildLook sets both button fields, which ShowButtons later uses to show or
 * hide them, so it must run before the component becomes active.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class NoMoreMovesChoice
{
    const float Spacing = 24;
    const float GiveUpWidth = 280;
    const float GiveUpHeight = 84;

    CandyButton giveUpButton;
    CandyButton reviveButton;

    protected override void BuildLook()
    {
        Kit.Stack(Object, Spacing);
        var row = Kit.Row(Object, Spacing);
        row.AddChild("Play on").Add<NoMoreMovesPlayOnButton>();
        // The button's own label stays empty because two titles of different sizes are placed on
        // its face instead.
        reviveButton = Kit.Button(row, Sign.Video, "", width: NoMoreMovesPlayOnButton.Width, height: NoMoreMovesPlayOnButton.Height);
        var words = reviveButton.Face.AddChild("Words");
        words.Transform.Size = new Vector2(240, 100);
        Kit.Title(words, Texts.Get("NoMoreMoves_Revive"), 54, Palette.Green).At(120, 22, 240);
        Kit.Title(words, Texts.Get("NoMoreMoves_WatchAd"), 34, Palette.Green).At(120, 76, 240);
        reviveButton.Object.Add<NoMoreMovesReviveButton>();

        // Its row keeps its height when the button is hidden, so that the others stay in place.
        var lastRow = Object.AddChild("Give up");
        lastRow.Transform.Size = new Vector2(GiveUpWidth, GiveUpHeight);
        giveUpButton = QuietButton.Add(lastRow, sign: null, Texts.Get("Restart_GiveUp"), GiveUpWidth, GiveUpHeight, 40, Palette.Red.Dark(0.2f));
        // The panel is looked up at the click. It goes on to the next section, or closes if
        // restarts are disabled in the remote configuration.
        giveUpButton.Clicked = () => NoMoreMovesPanel.Instance?.OnClickNextButton();
    }
}
