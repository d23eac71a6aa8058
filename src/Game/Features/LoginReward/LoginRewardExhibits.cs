namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>The login reward in the gallery.</summary>
public sealed class LoginRewardExhibits : IExhibits
{
    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("login-reward", new PreparedSave(20), static () =>
        {
            LoginRewardManager.Instance!.PrepareForTesting();
            LoginRewardWindow.Instance!.ChangeActivation(true);
        }),
    ];
}
