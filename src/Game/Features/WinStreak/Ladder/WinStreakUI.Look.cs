/*
 * Builds the objects of the ladder screen from back to front, and sets the fields that the rest of
 * the class drives. The order of creation matters: the cloud bank and the head's fade have to
 * cover the ladder, and the titles have to stay readable on top of them. The input blocker comes
 * after all of these.
 */
namespace Quenmarsh.Vellacor.Endless.WinStreak;

partial class WinStreakUI
{
    const float FooterTop = 1700;

    /// <summary>The tower fades out behind the title and its buttons.</summary>
    const float HeadHeight = 300;

    /// <summary>How far the clouds drift on both sides of the page in a wide window.</summary>
    const int ScreensBeside = 2;

    LadderView ladder;
    SceneObject inputBlockerPanel;
    CandyButton closeButton;
    CandyButton infoButton;

    protected override void BuildLook()
    {
        Object.Add<Mask>();
        Kit.Surround(Object, Palette.Blue);
        popUpBackground = Picture.Add(Object, new DawnSkyArt(Screen.Width, Screen.Height), "Sky");
        popUpBackground.Transform.Fill();
        // The strip is (2 * 2 + 1) = 5 screens wide and starts 2 screens to the left, which puts
        // the page in its middle. It reaches beyond the page's Mask, hence the UnclippedContent.
        var clouds = Object.AddChild("Clouds").At(-ScreensBeside * Screen.Width, 640, (2 * ScreensBeside + 1) * Screen.Width, 1000);
        clouds.Add<UnclippedContent>();
        clouds.Add<CloudManager>();
        ladder = Object.AddChild("Ladder").At(0, 0, Screen.Width, Screen.Height).Add<LadderView>();

        Kit.Picture(Object, new CloudBankArt(Screen.Width, Screen.Height - FooterTop)).At(0, FooterTop);
        var goal = Kit.Number(Object, Texts.Get("WinStreak_Goal"), 46).At(540, 1826, 1020);
        goal.Style = new TextStyle("display", 46, Palette.Ink);
        Kit.Sentence(Object, Texts.Get("WinStreak_FallRule"), 32).At(540, 1878, 1020).Wraps = false;

        Kit.Picture(Object, new EdgeFadeArt(Screen.Width, HeadHeight, StreakColors.Night)).At(0, 0);
        Kit.Ribbon(Object, Texts.Get("WinStreak_Title"), StreakColors.Flame, width: 600).At(240, 28).Title.Case = LetterCase.Upper;
        WinStreakTimer.Add(Object, StreakColors.Night, height: 58).CentredAt(540, 198);

        // Made after the ladder, so that it catches touches meant for it. The two buttons below
        // are made later and lie above it, so SetInputBlocked has to hide them separately.
        inputBlockerPanel = Object.AddChild("Input blocker").Add<TouchArea>();
        inputBlockerPanel.Transform.Fill();
        infoButton = Kit.IconButton(Object, Glyph.Info, side: 88).At(24, 36);
        infoButton.Clicked = static () => WinStreakOfferCanvas.ShowRules(onClosed: null);
        closeButton = Kit.CloseButton(Object).At(968, 36);
        closeButton.Clicked = OnClickCloseButton;
    }
}
