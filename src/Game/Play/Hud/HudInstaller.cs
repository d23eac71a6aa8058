using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>Adds the buttons and bars around the table to the level scene.</summary>
public static class HudInstaller
{
    public static void Install(Scene scene)
    {
        Canvas.Add("Page").Object.AddChild("Safe area").Add<SafeArea>().Object.Add<GamePlayUIController>();
        GamePlayUIController.Instance!.Object.AddHidden<SlotCoverHint>();
        scene.AddPanel<GameSceneLoadingCanvas>();
        scene.AddRewardPanelPart<InGameBar>(RewardPanelRow.Progress);
    }
}
