namespace Quenmarsh.Vellacor.Endless;

/// <summary>Counts the player's hearts. Until it exists in a scene, the stored number speaks.</summary>
public sealed partial class HeartController : Component
{
    public const string preferenceKeyPrefix = "HeartEndless_";

    public static HeartController? Instance => The<HeartController>();

    /// <summary>They don't run out yet.</summary>
    public int currentHeartAmount = 5;

    public void RefreshHeartUI() => ResourcePanelUI.Instance?.SetHeartText($"{currentHeartAmount}");
}
