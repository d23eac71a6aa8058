/*
 * Builds the page that asks before giving up. BuildLook creates both pictures and an empty
 * sentence; HandleTexts, called from ShowWarning, then shows the broken heart or, with endless
 * hearts, the restart sign. The buttons come through AddChoice, which a subclass can override, and
 * look up their panel only when clicked.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class RestartAreYouSureSectionUI
{
    const float SceneHeight = 430;

    Picture lostHeart;
    Picture restartSign;
    Label descriptionText;

    protected override void BuildLook()
    {
        var area = WarningContent.AddArea(Object, "Warning");
        var scene = Kit.Picture(area, new IconSceneArt(WarningContent.Width, SceneHeight, Palette.Blue, IconName: null)).At(0, 0);
        lostHeart = Kit.Picture(scene, new IconArt(Icon.BrokenHeart, 280));
        restartSign = Kit.Picture(scene, GlyphArt.OnButton(Glyph.Restart, 260, Palette.Blue));
        // The sentence gets what the picture leaves of the area: it starts at 430 + 16 = 446 and
        // is 560 - 446 = 114 high.
        descriptionText = Kit.Sentence(area, size: 40).At(0, SceneHeight + 16, WarningContent.Width, WarningContent.Height - SceneHeight - 16);
        AddChoice();
    }

    protected virtual void AddChoice() => AddRestartButtons(Object);

    /// <summary>The buttons of the restart dialog: give up, or play on.</summary>
    internal static void AddRestartButtons(SceneObject page)
    {
        var choice = Kit.Row(page);
        var giveUp = Kit.Button(choice, Texts.Get("Restart_GiveUp"), Palette.Red, 370, 142, 58);
        giveUp.Clicked = () => page.GetInParents<SectionedPanel>()?.GoOn();
        var playOn = Kit.Button(choice, Texts.Get("Restart_PlayOn"), width: 370, height: 142, textSize: 58);
        playOn.Clicked = () => page.GetInParents<SectionedPanel>()?.OnClickCloseButton();
        new LabelGroup().Add(giveUp.Label, playOn.Label);
    }

    void HandleTexts(object? parameter)
    {
        // Without a HeartController this is false, so the broken heart and the life warning show.
        var isEndless = HeartController.Instance is { isEndlessHeartActive: true };
        lostHeart.Object.SetActive(!isEndless);
        restartSign.Object.SetActive(isEndless);
        descriptionText.Text = Texts.Get(isEndless ? "Gameplay_ReturnLastCheckpoint" : "Gameplay_YouLoseALife");
    }
}
