namespace Quenmarsh.Vellacor.Endless;

/// <summary>Loads the login reward's state. Nothing stores one yet, so it is always empty.</summary>
[StandIn("login reward")]
public sealed class LoginRewardSaveService
{
    public State LoadState(string key) => new();

    public sealed class State
    {
        public int DailyRewardTotalClaimed;
        public int DailyRewardStreak;
    }
}
