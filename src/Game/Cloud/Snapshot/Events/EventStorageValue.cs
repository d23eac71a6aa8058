namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>One stored preference of a live event.</summary>
public sealed class EventStorageValue
{
    public string? Key;

    /// <summary>Missing if the device had no such key.</summary>
    public SnapshotSectionState State;

    public int Integer;
    public float Number;
    public string? Text;

    /// <summary>The culture that the text's date is written in, if the key needs one.</summary>
    public string? DateCulture;
}

/// <summary>What a key holds.</summary>
/// <param name="Schema">The name of the record in its text, or empty.</param>
/// <param name="Boolean">The number must be 0 or 1.</param>
public sealed record EventStorageSpec(string Owner, string Key, string Schema, EventValueKind Kind, bool Boolean = false);

public enum EventValueKind { Integer, Number, Text, Day, LocalTime, CultureTime, RoundtripTime, UtcTicks, SlashTime, Json, Engine }
