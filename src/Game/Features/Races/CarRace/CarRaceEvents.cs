namespace Races.LegacyRace.Runtime;

// Payloads of the legacy race, whose scores are counted in coins.

public sealed record RaceStartEParams(float RaceStartVudo, int RaceTargetVudo, string RaceOfferType, string RaceType);

public sealed record RaceCompletedEParams(int Rank, float CompletePercentage, int StartVudo, int TargetVudo, string RaceType);
