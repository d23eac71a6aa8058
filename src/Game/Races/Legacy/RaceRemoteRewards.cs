namespace Races.LegacyRace.Remote;

/// <summary>What each place of the older single race wins.</summary>
public sealed class RaceRemoteRewards;
