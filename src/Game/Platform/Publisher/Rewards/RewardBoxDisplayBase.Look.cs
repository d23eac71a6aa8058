/*
 * Builds both forms of a reward set, the box with its button and the open row, along with a
 * preview that starts hidden. Setup then decides which form is visible.
 */
namespace VrelStudios.Ruvar.Core.UICommons;

partial class RewardBoxDisplayBase
{
    /// <summary>
    /// Both the side of the component and the size at which box icons are drawn.
    /// </summary>
    const float BoxLength = 160;

    Picture boxIcon;
    SceneObject rewardContainer;

    public Button BoxButton { get; private set; }

    public RewardPreviewPopup Preview { get; private set; }

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(BoxLength);
        boxIcon = Kit.Picture(this, new IconArt(Icon.Gift, BoxLength));
        boxIcon.CatchesTouches = true;
        BoxButton = boxIcon.Object.Add<Button>();
        rewardContainer = Kit.Row(this);
        Preview = Kit.Row(this).Add<RewardPreviewPopup>();
        Preview.Object.SetActive(false);
    }
}
