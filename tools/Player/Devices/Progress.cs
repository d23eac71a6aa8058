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
        var campaign = JObject.Parse((string)snapshot["Sections"]!.Single(static section => (string?)section["OwnerId"] == "campaign")["PayloadJson"]!);

        // A fresh account has no board yet.
        var board = campaign["Boards"]!.SingleOrDefault(static board => (int)board["Key"]! == 1)?["Data"];
        var gold = MathF.Ceiling((float?)board?["CurrentMoneyAmount"] ?? 0) + (int)((float?)board?["BorrowedMoneyFromUser"] ?? 0);
        return new((int)campaign["Player"]!["CheckPointRealStage"]!, (int)gold, (long)snapshot["CloudRevision"]!, Belongings.Read(snapshot));
    }

    public override string ToString() => $"level {Level} with {Gold} gold";
}
