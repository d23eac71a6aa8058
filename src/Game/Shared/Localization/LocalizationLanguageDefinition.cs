namespace Quenmarsh.Vellacor.Endless;

/// <summary>One language of the localisation setup. Its names are derived from its code.</summary>
public sealed class LocalizationLanguageDefinition
{
    public string Code = "";
    public bool Enabled = true;

    public string DisplayName => LocalizationSetup.GetDisplayName(Code);

    public string NativeDisplayName => LocalizationSetup.GetNativeDisplayName(Code);

    public string SystemLanguage => LocalizationSetup.GetSystemLanguage(Code);

    public string GetActiveDisplayName(bool useNative) => useNative ? NativeDisplayName : DisplayName;
}
