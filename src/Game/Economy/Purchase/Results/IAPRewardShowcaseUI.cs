/*
 * Fills the tiles before the panel opens and then raises its sound; the back button closes it just
 * as the collect button does.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Lists what a purchase contained.</summary>
public sealed partial class IAPRewardShowcaseUI : CanvasPanelBase, IBackPressed
{
    public static IAPRewardShowcaseUI? Instance => The<IAPRewardShowcaseUI>();

    public bool BackPressed()
    {
        OnClickCloseButton();
        return true;
    }

    public void Show(List<IAPRewardDisplayData> rewards)
    {
        AddTiles(rewards);
        ChangeActivation(true);
        AudioEnum.IAPSuccedWithTextAnimation.Raise();
    }
}
