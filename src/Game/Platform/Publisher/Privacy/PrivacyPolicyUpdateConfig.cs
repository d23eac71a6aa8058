namespace VrelStudios;

/// <summary>The publisher's notice of a new privacy policy. The texts are keyed by upper-case language code.</summary>
public sealed class PrivacyPolicyUpdateConfig
{
    public bool Enable;

    /// <summary>Identifies the policy version.</summary>
    public string? Id;

    public Dictionary<string, string>? Header;
    public Dictionary<string, string>? Details;
    public Dictionary<string, string>? ViewPolicyButton;
    public string? Url;

    /// <summary>The first day on which the notice may show, as "yyyy-MM-dd".</summary>
    public string? Date;
}
