/*
 * Offers the enabled languages in a dropdown and a cycling button, both of which go through
 * OnValueChanged to LocalizationManager. The list is rebuilt at each activation. SyncSelection
 * then copies the manager's state back to the controls, after a choice made here and after changes
 * from elsewhere while the widget is active.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Sets any offered language or returns to the device's, with a button that steps through them.</summary>
public sealed class DebugLanguageDropdown : Component
{
    const string DeviceLanguageLabel = "Device Language";

    /// <summary>Parallel to the options; the first is empty and stands for the device language.</summary>
    List<string> codes = [""];

    DropDown dropdown = null!;
    CandyButton cycleButton = null!;

    static LocalizationManager? Manager => LocalizationManager.Instance;

    /// <summary>0 if the current language is not offered.</summary>
    int CurrentIndex => Math.Max(0, codes.FindIndex(static code => code.Equals(Manager?.CurrentLanguageCode, StringComparison.OrdinalIgnoreCase)));

    public void OnValueChanged(int index)
    {
        if (index == 0)
            Manager?.ResetToDeviceLanguage();
        else if (index > 0 && index < codes.Count)
            Manager?.SetLanguage(codes[index]);

        // Shows what the manager now reports rather than the index that was asked for.
        SyncSelection();
    }

    public void CycleNextLanguage()
    {
        // Steps through the languages and skips the device entry. With two languages, index 0
        // leads to 1, 1 to 2, and 2 back to 1. The check also prevents a modulo by zero.
        if (codes.Count > 1)
            OnValueChanged(CurrentIndex % (codes.Count - 1) + 1);
    }

    protected override void WhenCreated()
    {
        cycleButton = DeveloperKit.Button(Object, "", CycleNextLanguage);
        var box = Kit.Picture(Object, new FieldArt(DeveloperKit.RowWidth, DeveloperKit.ButtonHeight));
        dropdown = box.Object.Add<DropDown>();
        (dropdown.RowArt, dropdown.Changed) = (box.Art, OnValueChanged);
        dropdown.Caption.Style = new TextStyle("text", 32, Palette.Ink);
    }

    protected override void WhenActive()
    {
        var languages = Manager?.GetEnabledLanguages() ?? [];
        // Codes and options come from the same list in the same order, so a dropdown index is
        // valid for both.
        codes = ["", .. languages.Select(static language => language.Code)];
        dropdown.Options = [DeviceLanguageLabel, .. languages.Select(static language => $"{language.DisplayName} ({language.Code.ToUpperInvariant()})")];
        dropdown.Interactable = languages.Count > 0;
        cycleButton.Object.SetActive(languages.Count > 0);
        SyncSelection();
        LocalizationManager.OnLanguageChanged += SyncSelection;
    }

    /// <summary>
    /// The event is static and would otherwise go on calling this widget, and each activation would
    /// add another handler.
    /// </summary>
    protected override void WhenInactive() => LocalizationManager.OnLanguageChanged -= SyncSelection;

    void SyncSelection()
    {
        // CurrentIndex also finds a language that came from the device, so the flag decides
        // whether the first option is shown. Setting it silently keeps OnValueChanged from being
        // called again.
        dropdown.SetSilently(LocalizationManager.IsLanguageManuallyChanged ? CurrentIndex : 0);
        cycleButton.Text = Manager?.CurrentLanguageCode.ToUpperInvariant() ?? "";
    }
}
