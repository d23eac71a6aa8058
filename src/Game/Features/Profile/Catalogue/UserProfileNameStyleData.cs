namespace Quenmarsh.Vellacor.Endless;

/// <summary>The name styles, with the text look of each row.</summary>
public sealed class UserProfileNameStyleData : UserProfileAssetData
{
    public NameStyleData[] material = [];

    /// <summary>The first style for an index out of range.</summary>
    public NameStyleData GetMaterial(int index) => material.ElementAtOrDefault(index) ?? material.FirstOrDefault() ?? new();
}
