/// <summary>How many films a day pay for something.</summary>
public sealed class RVCapRemoteData
{
    /// <summary>For the reward of a level.</summary>
    public int RVCapLComplete = 20;

    /// <summary>For playing on when no move is left. Unless configured otherwise, that is for coins only.</summary>
    public int RVCapRevive;
}
