namespace Quenmarsh.Vellacor.Endless;

/// <summary>The switch that hides the buttons below the table, for screenshots.</summary>
partial class GamePlayUIController
{
    internal const string ClearScreenKey = "ClearGameplayScreen";

    public static bool IsScreenCleared => Preferences.GetFlag(ClearScreenKey);

    public static void SetScreenCleared(bool value)
    {
        Preferences.SetFlag(ClearScreenKey, value);
        Instance?.ApplyClearScreen();
    }

    void ApplyClearScreen() => buttons.SetActive(!IsScreenCleared);
}
