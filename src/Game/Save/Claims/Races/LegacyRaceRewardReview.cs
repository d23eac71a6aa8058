namespace Races.RaceCommon.Scripts.Core;

/// <summary>
/// Lines of an old race claim that may have been paid already. They are held back for good;
/// the record keeps the claim's text, should the player ask.
/// </summary>
public sealed class LegacyRaceRewardReview
{
    public string RaceId = "";
    public string TransactionId = "";
    public string SourceJson = "";
    public List<int> RewardIndexes = [];
}
