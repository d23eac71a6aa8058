/*
 * Switches between an open row of rewards and a closed box, depending on the set's isBoxed. Setup
 * can be called repeatedly: it empties the lists and the row, fills the chosen form and ends with
 * OnSetupComplete, the hook for subclasses.
 */
using SkiaSharp;

namespace VrelStudios.Ruvar.Core.UICommons;

/// <summary>Shows a reward set: side by side, or as a closed box that previews its content when tapped.</summary>
public partial class RewardBoxDisplayBase : Component
{
    public RewardBoxMode BoxMode { get; set; }

    /// <summary>
    /// Stays empty for a boxed set, as does RewardImages.
    /// </summary>
    public List<Reward> RenderedRewards { get; } = [];

    public List<Picture> RewardImages { get; } = [];

    public virtual void Setup(RewardSet set)
    {
        RenderedRewards.Clear();
        RewardImages.Clear();
        RewardDisplaySystem.Clear(rewardContainer);
        rewardContainer.SetActive(!set.isBoxed);
        BoxButton.Object.SetActive(set.isBoxed);

        if (set.isBoxed)
        {
            // A set without its own picture keeps the art that the box has now.
            boxIcon.Art = set.closeBoxSprite?.At(BoxLength, SKColors.White) ?? boxIcon.Art;
            // BoxMode is read here, so it must be set before Setup; ForceOpen leaves the button
            // without a handler.
            BoxButton.Clicked = BoxMode == RewardBoxMode.PreviewPopup ? () => Preview.Show(set, this) : null;
        }
        else
        {
            RenderedRewards.AddRange(set.allRewards);
            RewardImages.AddRange(RewardDisplaySystem.DisplayRewardList(set, rewardContainer).Select(static display => display.IconImage));
        }

        OnSetupComplete();
    }

    protected virtual void OnSetupComplete() { }
}

public enum RewardBoxMode { PreviewPopup, ForceOpen }
