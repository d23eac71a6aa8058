namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>What a <see cref="StrictJson"/> says about each fault.</summary>
sealed record StrictJsonErrors
{
    /// <summary>The text is blank or too long.</summary>
    public required string Size { get; init; }

    public required string Trailing { get; init; }
    public required string Malformed { get; init; }
    public required string OutOfRange { get; init; }
    public required string Null { get; init; }

    /// <summary>Null if lists may hold null.</summary>
    public string? NullEntry { get; init; }

    public required string Text { get; init; }
    public required string Flag { get; init; }
    public required string Integer { get; init; }
    public required string Enumeration { get; init; }
    public string Number { get; init; } = "";
    public string InfiniteNumber { get; init; } = "";
    public required string List { get; init; }

    /// <summary>The record has another count of members, or isn't an object.</summary>
    public required string Members { get; init; }

    /// <summary>The member's name follows.</summary>
    public required string MissingMember { get; init; }

    public required string UnknownType { get; init; }

    /// <summary>The written text is too long.</summary>
    public required string TooLong { get; init; }

    /// <summary>A listed member doesn't exist in the code. Its name follows; "{0}" stands for the record's.</summary>
    public required string ContractChanged { get; init; }
}
