namespace Races.BigRace.Scripts.ScriptsOld;

// Payloads with which a race reports its start and finish on the main bus.

public sealed record RaceStartEParams(float RaceStartScore, int RaceTargetScore, string RaceOfferType, string RaceType);

public sealed record RaceCompletedEParams(int Rank, float CompletePercentage, int StartScore, int TargetScore, string RaceType);
