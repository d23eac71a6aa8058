namespace Quenmarsh.Vellacor.Endless;

/// <summary>The developer panel: an index of the built-in pages and of every feature's debug section, and the open page.</summary>
public sealed partial class SettingsPanelController : Component, IBackPressed
{
    const float RefreshSeconds = 0.5f;

    DebugSection? openSection;

    public static SettingsPanelController? Instance => The<SettingsPanelController>();

    public static IEnumerable<DebugSection> Sections => DeveloperPages.Create().Concat(DebugSections.Instance?.All ?? []);

    /// <summary>Opens the panel on the page it was closed on. Does nothing outside developer mode.</summary>
    public void OnSettingsButtonClicked()
    {
        if (LevelManager.Instance?.BuildType == BuildTypes.DEVELOPMENT && GameStateManager.Instance?.CheckGameState(GameStates.TABLE_CHANGING) != true)
            Object.SetActive(true);
    }

    public void OnSettingsButtonClosed() => Object.SetActive(false);

    /// <param name="section">Null shows the index.</param>
    public void ShowPage(DebugSection? section)
    {
        openSection = section;
        BuildPage(section);
        RefreshTexts();
    }

    public bool BackPressed()
    {
        if (openSection is null)
            OnSettingsButtonClosed();
        else
            ShowPage(null);

        return true;
    }

    protected override void WhenActive()
    {
        ShowPage(openSection);
        StartSequence(RefreshLoop());
    }

    IEnumerator<Wait> RefreshLoop()
    {
        while (true)
        {
            yield return Wait.Unscaled(RefreshSeconds);
            RefreshTexts();
        }
    }

    /// <summary>Steps aside if the action changed the game's state or opened a popup, as the panel would cover it.</summary>
    void Run(Action action)
    {
        var before = Situation();
        DeveloperLog.Clear();
        action();
        RefreshTexts();
        if (Situation() != before)
            OnSettingsButtonClosed();
    }

    (GameStates? State, int Popups) Situation() =>
        (GameStateManager.Instance?.GetCurrentGameState(), Object.Scene.Popups.Children.Count(static popup => popup.ActiveSelf));

    void RefreshTexts()
    {
        status.Text = DeveloperLog.LastLine;
        foreach (var refresh in refreshers)
            refresh();
    }
}
