namespace Quenmarsh.Vellacor.Endless;

/// <summary>Restarts the level without an ad. Only the developer panel offers it.</summary>
public sealed class ChallengeModeRetryButtonFake : Component
{
    public void OnClickRetryButton() => ChallengeModeGamePlayManager.Instance?.RestartLevel();
}
