namespace Quenmarsh.Vellacor.Endless;

/// <summary>One report about a pack of a retention offer.</summary>
public sealed class RetentionOfferReport
{
    /// <summary>"Shown" or "Bought".</summary>
    public string Type = "";

    /// <summary>A <see cref="RetentionOfferContentId"/>.</summary>
    public string Content = "";

    /// <summary>The kind of time window in which the offer is made.</summary>
    public string Window = "";
}
