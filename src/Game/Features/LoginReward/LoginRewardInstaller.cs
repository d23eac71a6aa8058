namespace Quenmarsh.Vellacor;

/// <summary>Adds the login reward to the level scene.</summary>
[StandIn("login reward")]
public static class LoginRewardInstaller
{
    public static void Install(Scene scene)
    {
    }
}
