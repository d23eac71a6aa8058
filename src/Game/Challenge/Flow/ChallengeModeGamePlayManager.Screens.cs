namespace Quenmarsh.Vellacor.Endless;

partial class ChallengeModeGamePlayManager
{
    void ShowScreens(ChallengeLevelTablePropertiesScriptable level) { }
    static void ShowTimeLimit(float seconds) { }
    static void ShowQuitAndRetry(bool value) { }
    static void HideScreens() { }
    static void RestoreLevelScreen() { }
}
