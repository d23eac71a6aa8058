/*
 * Ties a button to SelectedLanguage: Refresh shows, labels and colours it, and ChangeLanguage
 * switches the game to that language. Refresh runs when the language is assigned, when the object
 * becomes active and, while it is active, on each language change.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Makes the button of its object choose one fixed language. It hides itself if that language isn't offered. Nothing uses it.</summary>
public sealed class LanguageSelectorButton : Component
{
    /// <summary>
    /// The initial value goes straight to the backing field, so it doesn't run Refresh.
    /// </summary>
    public string SelectedLanguage
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    } = "en";

    LocalizationManager? OfferingManager =>
        LocalizationManager.Instance is { } manager && manager.IsLocalizationEnabled() && manager.IsLanguageEnabled(SelectedLanguage) ? manager : null;

    public void Refresh()
    {
        Object.SetActive(OfferingManager is not null);
        if (OfferingManager is not { } manager || Object.Get<CandyButton>() is not { } button)
            return;

        button.Text = manager.GetLanguageName(SelectedLanguage);
        button.Color = manager.IsCurrentLanguage(SelectedLanguage) ? Palette.Green : Palette.Blue;
        button.Clicked = ChangeLanguage;
    }

    public void ChangeLanguage()
    {
        if (OfferingManager is not { } manager)
            return;

        manager.SetLanguage(SelectedLanguage, notify: true);
        // Finds a picker only when the button sits somewhere inside one; elsewhere nothing needs
        // closing.
        Object.GetInParents<LanguageSpinnerUI>()?.ClosePopup();
    }

    protected override void WhenActive()
    {
        LocalizationManager.OnLanguageChanged += Refresh;
        Refresh();
    }

    protected override void WhenInactive() => LocalizationManager.OnLanguageChanged -= Refresh;
}
