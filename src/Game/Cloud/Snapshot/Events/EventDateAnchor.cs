namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>One date of a live event: its text, and the moment that it meant on the source device.</summary>
public sealed class EventDateAnchor
{
    /// <summary>The preference that holds the date, or the claims' owner.</summary>
    public string? Key;

    /// <summary>The member of a record or the claim; empty if the preference is the date itself.</summary>
    public string? Path;

    public string? Original;

    /// <summary>0 for a day without a time, and for an empty text.</summary>
    public long UtcTicks;

    public bool DateOnly;
}

/// <summary>Dates in one text, to compare them.</summary>
public sealed class DateList
{
    public List<EventDateAnchor>? Items;
}
