using GiftBox.Common;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the live calendar's tools and the shared reward popups to the level scene.</summary>
public static class LiveOpsInstaller
{
    const int MaxButtonsPerColumn = 7;

    public static void Install(Scene scene)
    {
        WonLevels.Install(scene);
        LiveOpsDebug.Install(scene);
        GiftBoxManager.Install(scene);
        RecoveredRewards.Install(scene);
        scene.AddPanel<GiftBoxUI>();
        scene.AddPanel<GiveRewardPopup>();
        scene.AddPanel<InfoPopup>();
    }

    /// <summary>Called once the home page is installed.</summary>
    public static void LimitColumns(HomePage home)
    {
        foreach (var place in (HomePlace[])[HomePlace.Left, HomePlace.Right])
            home.GroupOf(place).Add<LiveOpsButtonsParentMenu>().maxVisibleButtonCount = MaxButtonsPerColumn;
    }
}
