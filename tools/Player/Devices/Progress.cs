using Newtonsoft.Json.Linq;

namespace Player;

/// <summary>How far a player is.</summary>
/// <param name="Revision">Of the cloud's copy.</param>
/// <param name="Belongings">Everything else; null if it isn't known.</param>
sealed record Progress(int Level, int Gold, long Revision = 0, Belongings? Belongings = null)
{
    /// <param name="snapshot">As the cloud stores it.</param>
    public static Progress Read(JObject snapshot)
    {
        var belongings = Belongings.Read(snapshot);
        return new(belongings.Level, belongings.Gold, (long)snapshot["CloudRevision"]!, belongings);
    }

    public override string ToString() => $"level {Level} with {Gold} gold";
}
