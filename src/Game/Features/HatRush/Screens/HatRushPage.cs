/*
 * Builds the frame that the hat rush pages share and gives derived pages the parts to fill.
 * BuildLook creates the stage, title, time chip, body, sheet and board, so a derived page calls it
 * first and only then uses TimeChip, Board, Body or AddTrack. Opening plays the pop-up sequence,
 * and closing also dismisses open tooltips.
 */
using Quenmarsh.Tooltip;
using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>Base of the hat rush's full pages: the magic stage with its title, above a board and a sheet.</summary>
public abstract class HatRushPage : QueuedPanel
{
    protected const float BoardWidth = 1032;
    protected const float BoardHeight = 216;
    protected const float SheetTop = 966;

    const float Margin = 24;

    public override bool IsFullScreen => true;

    /// <summary>
    /// Asserts that the controller exists; without one, the first use of the result throws.
    /// </summary>
    protected static HatRushController Race => HatRushController.Instance!;

    protected MagicShow Show { get; private set; } = null!;

    protected TimeChip TimeChip { get; private set; } = null!;

    protected SceneObject Board { get; private set; } = null!;

    /// <summary>Holds the board and the sheet, in screen coordinates.</summary>
    protected SceneObject Body => popUpBackground;

    protected override void BuildLook()
    {
        popUpCanvasGroup = Kit.Fade(this);
        Show = Object.AddChild("Show").Add<MagicShow>();
        Kit.Ribbon(Object, Texts.Get("HatRush_Title"), Palette.Purple, width: 540).At(270, Margin).Title.Case = LetterCase.Upper;
        TimeChip = Kit.TimeChip(Object, color: HatRushColors.Night, height: 54).CentredAt(Screen.Width / 2, 186);
        // Body reads this field, so the sheet and board below can only be added after it is set.
        popUpBackground = Object.AddChild("Body");
        Body.Transform.Fill();
        Kit.Picture(Body, SheetArt.OfAnySize).At(Margin, SheetTop, BoardWidth, 1100);
        // The board ends at 728 + 216 = 944, which leaves 22 above the sheet at 966.
        Board = Kit.Picture(Body, new EventBoardArt(BoardWidth, BoardHeight, SKColor.Parse("#6A3FC4"), SKColor.Parse("#45288F"))).At(Margin, 728);
    }

    protected CandyButton AddCloseButton()
    {
        var button = Kit.CloseButton(Object).At(968, 36);
        button.Clicked = OnClickCloseButton;
        return button;
    }

    /// <summary>Puts a multiplier strip on the board.</summary>
    /// <param name="sentence">The line above it.</param>
    protected T AddTrack<T>(out Label sentence) where T : HatRushMultiplierTrack, new()
    {
        // The line ends at 14 + 66 = 80, clear of the strip at 96.
        sentence = Kit.Sentence(Board, size: 37, color: SKColors.White).At(32, 14, BoardWidth - 64, 66);
        return Board.AddChild("Multiplier").Add<T>().At(32, 96);
    }

    protected override void OnOpened()
    {
        OpenPopUpSequence();
        base.OnOpened();
    }

    protected override void OnClosed()
    {
        TooltipEventTypes.ALL_TOOLTIP_CLOSED.Raise();
        base.OnClosed();
    }
}
