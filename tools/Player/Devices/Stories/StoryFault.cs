namespace Player;

/// <summary>Something that is wrong after a sign-in. It travels as JSON.</summary>
sealed class StoryFault
{
    /// <summary>Identical for all stories in which this goes wrong.</summary>
    public string Kind = "";

    public string Detail = "";

    public override string ToString() => $"{Kind}: {Detail}";
}
