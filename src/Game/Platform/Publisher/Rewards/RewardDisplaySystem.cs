/*
 * Creates child objects that carry reward widgets and fills each one right after adding it. New
 * widgets join whatever the parent already holds, so a caller that reuses a container runs Clear
 * first.
 */
namespace VrelStudios.Ruvar.Core.UICommons;

/// <summary>Adds reward widgets under a parent.</summary>
public static class RewardDisplaySystem
{
    public static List<RewardDisplayBase> DisplayRewardList(RewardSet set, SceneObject parent) => set.allRewards.ConvertAll(reward =>
    {
        var display = parent.AddChild("Reward").Add<RewardDisplayBase>();
        display.Setup(reward);
        return display;
    });

    public static RewardBoxDisplayBase DisplayRewardBox(RewardSet set, SceneObject parent, RewardBoxMode mode = RewardBoxMode.PreviewPopup)
    {
        var box = parent.AddChild("Reward box").Add<RewardBoxDisplayBase>();
        // Set before Setup, so that the mode is in place when the box is filled.
        box.BoxMode = mode;
        box.Setup(set);
        return box;
    }

    internal static void Clear(SceneObject container)
    {
        // The copy keeps the loop independent of changes that Destroy makes to the children.
        foreach (var child in container.Children.ToArray())
            child.Destroy();
    }
}
