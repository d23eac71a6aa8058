namespace Races.LegacyRace.Runtime;

// Payloads of the car race. Its scores are levels, although their names say coins.

public sealed record RaceStartEParams(float RaceStartVudo, int RaceTargetVudo, string RaceOfferType, string RaceType);

public sealed record RaceCompletedEParams(int Rank, float CompletePercentage, int StartVudo, int TargetVudo, string RaceType);
