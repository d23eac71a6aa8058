/*
 * Shows one item per added reward and, when closed, calls PopupClosed before it destroys its own
 * object.
 */
namespace VrelStudios.Ruvar.Core.UICommons;

/// <summary>The popup of <see cref="PopupRewards"/>.</summary>
public sealed partial class PopupRewardUI : Component
{
    public Action? PopupClosed { get; set; }

    public void AddRewardItem(Sign? icon, int amount) => items.AddChild("Reward").Add<RewardDisplayBase>().Show(icon, amount);

    public void ClosePopup()
    {
        PopupClosed?.Invoke();
        Object.Destroy();
    }
}
