namespace Quenmarsh.Vellacor.Endless;

/// <summary>How many coins a deal puts into one slot.</summary>
public static class DealCalculations
{
    const int LeastHighBoundInTutorial = 4;

    static LevelValuesVirtual Level => GlobalVariables.CurrentLevelData;

    internal static bool IsTutorialDeal => TutorialController.Instance?.IsCurrentStateValid(typeof(TutorialSectionDeal)) == true;

    /// <param name="emptyPlaces">Free places of the slot.</param>
    public static int CalculateSpawnableVudoCount(int emptyPlaces) =>
        Chance.Range(CalculateLowerBound(emptyPlaces), CalculateHigherBound(emptyPlaces) + 1);

    public static int CalculateLowerBound(int emptyPlaces)
    {
        var share = emptyPlaces / (IsTutorialDeal ? 2 : 4);
        var bound = Clamp(share, Level.MinLowBoundForDealSystem, Level.MaxLowBoundForDealSystem);
        return Clamp(bound, Clamp(emptyPlaces, 1, Level.MaxLowBoundForDealSystem), emptyPlaces);
    }

    public static int CalculateHigherBound(int emptyPlaces)
    {
        var least = IsTutorialDeal ? LeastHighBoundInTutorial : Level.MinHighBoundForDealSystem;
        return Clamp((int)MathF.Ceiling(emptyPlaces * 0.75f), least, Level.MaxHighBoundForDealSystem);
    }

    /// <summary>Draws 0 to 100, so a chance of 0 still passes once in 101 draws.</summary>
    public static bool IsRandomUnderThreshold(float percentage) => Chance.Range(0, 101) <= percentage;

    /// <summary>Unlike Math.Clamp, accepts inverted bounds from table data; the lower bound is tested first.</summary>
    internal static int Clamp(int value, int low, int high) => value < low ? low : value > high ? high : value;
}
