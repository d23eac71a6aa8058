/*
 * Shows the current language on a button and lets the player pick another from a list. A tap on
 * the button toggles the list; a tap on a row comes back through OnLanguageSelected, which sets
 * the language. The change event then leads to RefreshUI, which updates the button. While
 * localization is off, the picker hides itself.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>The language picker: a button with the current language that opens the list of all offered ones.</summary>
public sealed partial class LanguageSpinnerUI : Component
{
    readonly List<LanguageItemUI> spawnedItems = [];

    public bool IsOpen => popupModal.ActiveSelf;

    public IReadOnlyList<LanguageItemUI> Items => spawnedItems;

    static LocalizationManager? EnabledManager => LocalizationManager.Instance is { } manager && manager.IsLocalizationEnabled() ? manager : null;

    public void RefreshUI()
    {
        Object.SetActive(EnabledManager is not null);
        if (EnabledManager is not { } manager)
        {
            // The list is a sibling of the picker, so hiding the picker alone would leave it on
            // screen.
            ClosePopup();
            return;
        }

        SpinnerButton.Text = manager.GetLanguageName(manager.CurrentLanguageCode);
        if (IsOpen)
            PopulateList(manager);
    }

    public void TogglePopup()
    {
        if (IsOpen)
            ClosePopup();
        else
            OpenPopup();
    }

    public void OpenPopup()
    {
        if (EnabledManager is not { } manager)
            return;

        ShowList(true);
        PopulateList(manager);
    }

    public void ClosePopup() => ShowList(false);

    public void OnLanguageSelected(string selectedCode)
    {
        // Closed first, so the RefreshUI that follows the language change finds the list shut and
        // doesn't fill it again.
        ClosePopup();
        LocalizationManager.Instance?.SetLanguage(selectedCode, notify: true);
    }

    protected override void WhenActive() => LocalizationManager.OnLanguageChanged += RefreshUI;

    protected override void WhenInactive()
    {
        LocalizationManager.OnLanguageChanged -= RefreshUI;
        ClosePopup();
    }

    void PopulateList(LocalizationManager manager)
    {
        var languages = manager.GetEnabledLanguages();
        // Rows are only added, never removed. If twelve rows exist and nine languages are offered,
        // the last three are hidden and wait for reuse.
        while (spawnedItems.Count < languages.Count)
            spawnedItems.Add(list.AddChild("Language").Add<LanguageItemUI>());

        foreach (var (index, item) in spawnedItems.Index())
        {
            item.Object.SetActive(index < languages.Count);
            if (languages.ElementAtOrDefault(index) is { Code: var code })
                item.Setup(code, manager.GetLanguageName(code), manager.IsCurrentLanguage(code), OnLanguageSelected);
        }
    }
}
