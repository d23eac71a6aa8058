namespace Quenmarsh.Vellacor.Endless;

/// <summary>Haptic feedback, if the player has it enabled.</summary>
public static class VibrationController
{
    public static bool IsVibrationActive => GlobalVariables.GameData?.Settings?.Vibration == true;

    /// <summary>For taps on slots and buttons.</summary>
    public static void SelectionHaptic()
    {
        if (IsVibrationActive)
            IHaptics.Current.Light();
    }

    /// <summary>For rejected actions.</summary>
    public static void RigidImpactHaptic()
    {
        if (IsVibrationActive)
            IHaptics.Current.Medium();
    }
}
