/*
 * Gives access to the hat rush's data: leagues, rewards and opponent names from files, and the
 * simulation's settings from code. A table is kept in its property once read, so later changes to
 * the file aren't seen by the same instance, and each read passes the table's FindErrors along as
 * its check.
 */
using Scripts.HatRush.HatRushLeague;

namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>The tables in <c>assets/data/hat-rush</c>, each read on first use.</summary>
public sealed class HatRushTables
{
    public static HatRushTables Current => Runtime.Current.Part<HatRushTables>();

    public HatRushLeagueSO Leagues => field ??= DataFolder.Assets.Read<HatRushLeagueSO>("hat-rush/leagues", static table => table.FindErrors());

    public HatRushRewardsSO Rewards => field ??= DataFolder.Assets.Read<HatRushRewardsSO>("hat-rush/rewards", static table => table.FindErrors());

    public HatRushOpponentNameSO Names =>
        field ??= DataFolder.Assets.Read<HatRushOpponentNameSO>("hat-rush/names", static table => table.FindErrors());

    public SimulationConfig Simulation { get; } = new();
}

/// <summary>The names of the opponents.</summary>
public sealed class HatRushOpponentNameSO
{
    public List<string> OpponentNames = [];

    public IEnumerable<string> FindErrors()
    {
        // A null list fails the pattern too, and the check then stops before Exists is called on
        // it.
        if (OpponentNames is not { Count: >= HatRushController.OpponentCount } || OpponentNames.Exists(string.IsNullOrWhiteSpace))
            yield return $"OpponentNames needs at least {HatRushController.OpponentCount} names, none of them empty";
    }
}
