/*
 * Holds one language's code and hands it to the callback from Setup when the row is tapped.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>One entry of the language list.</summary>
public sealed partial class LanguageItemUI : Component
{
    Action<string>? onSelectAction;

    public string LanguageCode { get; private set; } = "";

    /// <summary>
    /// Overwrites everything the row shows, because the list calls it again on rows it reuses.
    /// </summary>
    public void Setup(string code, string name, bool isSelected, Action<string> onSelect)
    {
        (LanguageCode, onSelectAction) = (code, onSelect);
        languageNameText.Text = name;
        plate.Art = new RowArt(Width, Height, isSelected);
        selectedCheckmark.SetActive(isSelected);
    }

    public void OnClickItem() => onSelectAction?.Invoke(LanguageCode);
}
