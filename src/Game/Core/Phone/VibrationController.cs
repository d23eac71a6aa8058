namespace Quenmarsh.Vellacor.Endless;

/// <summary>What a touch feels like, for players who want to feel it.</summary>
public static class VibrationController
{
    public static bool IsVibrationActive => GlobalVariables.GameData?.Settings?.Vibration == true;

    /// <summary>For taps on slots and buttons.</summary>
    public static void SelectionHaptic()
    {
        if (IsVibrationActive)
            IHaptics.Current.Light();
    }

    /// <summary>For what can't be done.</summary>
    public static void RigidImpactHaptic()
    {
        if (IsVibrationActive)
            IHaptics.Current.Medium();
    }
}
