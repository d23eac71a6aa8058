/*
 * Sets up two scenes in the running game, one with freshly filled boxes and one with the claim
 * window on a fixed reward.
 */
namespace Quenmarsh.Vellacor.Endless.LoginReward;

/// <summary>The login reward in the gallery.</summary>
public sealed class LoginRewardExhibits : IExhibits
{
    public IEnumerable<Exhibit> All =>
    [
        Exhibit.InGame("login-reward", new PreparedSave(20), static () =>
        {
            // Fills the boxes whatever the day, so it comes before the window opens.
            LoginRewardManager.Instance!.PrepareForTesting();
            LoginRewardWindow.Instance!.ChangeActivation(true);
        }),
        Exhibit.InGame("login-reward-claim", new PreparedSave(20), static () =>
        {
            var window = LoginRewardCTAWindow.Instance!;
            window.Initialize(new() { RewardType = LoginRewardType.VUDO, Amount = 200 }, static () => { });
            window.ChangeActivation(true);
        }),
    ];
}
