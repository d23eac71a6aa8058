/*
 * Names what giving up costs and offers the two ways out. BuildLook must run before HandleTexts,
 * which swaps the wording and hides the broken heart while an endless heart is active.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class RestartAreYouSureSectionUI
{
    Picture lostHeart;
    Label descriptionText;

    protected override void BuildLook()
    {
        lostHeart = Kit.Picture(Object, new IconArt(Icon.BrokenHeart, 240));
        descriptionText = Kit.Sentence(Object, size: 40);
        Kit.Space(Object, 0);
        AddChoice();
    }

    protected virtual void AddChoice() => AddRestartButtons(Object);

    /// <summary>The buttons of the restart dialog: give up, or play on.</summary>
    internal static void AddRestartButtons(SceneObject page)
    {
        var choice = Kit.Row(page);
        // The panel is looked up on each click, not while building; where none is found, the click
        // does nothing.
        Kit.Button(choice, Texts.Get("Restart_GiveUp"), Palette.Red, 370, 142, 58).Clicked = () => page.GetInParents<SectionedPanel>()?.GoOn();
        Kit.Button(choice, Texts.Get("Restart_PlayOn"), width: 370, height: 142, textSize: 58).Clicked = () => page.GetInParents<SectionedPanel>()?.OnClickCloseButton();
    }

    void HandleTexts(object? parameter)
    {
        // Without a HeartController the pattern fails, so the text speaks of a lost life.
        var isEndless = HeartController.Instance is { isEndlessHeartActive: true };
        lostHeart.Object.SetActive(!isEndless);
        descriptionText.Text = Texts.Get(isEndless ? "Gameplay_ReturnLastCheckpoint" : "Gameplay_YouLoseALife");
    }
}
