/*
 * Remembers where the camera object stood when it was created and puts it back there when the game
 * enters the main menu or challenge mode. MoveCameraSequence moves the object with a tween kept in
 * a field, so that the next move or a deactivation can kill it. The confetti runs in a sequence of
 * its own.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Moves the board camera between tables and plays the confetti.</summary>
public sealed class CameraController : Component
{
    const float ConfettiStaggerSeconds = 0.25f;

    Vector3 camInitialPosition;
    Tween? cameraMovementTween;

    public static CameraController? Instance => The<CameraController>();

    /// <summary>Played one after another.</summary>
    public List<Particles> ConfettiParticles { get; } = [];

    public Vector3 GetCameraCurrentPosition() => Object.Transform.Position;

    public Vector2 WorldToScreenPoint(Vector3 position) => Camera.Main?.ToScreen(position) ?? Screen.Size / 2;

    public void ResetCameraPosition() => Object.Transform.Position = camInitialPosition;

    /// <summary>Ends when the camera has arrived.</summary>
    public IEnumerator<Wait> MoveCameraSequence(Vector3 targetPosition, float duration)
    {
        // Two live tweens would both write the position, so the earlier one has to end first.
        cameraMovementTween?.Kill();
        cameraMovementTween = this.MoveTo(targetPosition, duration).With(Ease.InOutSine);
        yield return cameraMovementTween;
    }

    /// <summary>
    /// Counts one pause per entry, including the pause after the last: 4 entries give 1 second. How
    /// long a particle effect itself lasts isn't included.
    /// </summary>
    public float GetConfettiTotalPlayTime() => ConfettiStaggerSeconds * ConfettiParticles.Count;

    public void PlayConfettiParticles() => StartSequence(PlayStaggered());

    protected override void WhenCreated() => camInitialPosition = Object.Transform.Position;

    protected override void WhenActive() => this.Listen<GameStateChangedEParams>(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);

    protected override void WhenInactive() => cameraMovementTween?.Kill();

    void OnGameStateChanged(GameStateChangedEParams change)
    {
        if (change.GameState is GameStates.MAIN_MENU or GameStates.CHALLENGE_MODE)
            ResetCameraPosition();
    }

    IEnumerator<Wait> PlayStaggered()
    {
        foreach (var confetti in ConfettiParticles)
        {
            confetti.Play();
            yield return ConfettiStaggerSeconds;
        }
    }
}
