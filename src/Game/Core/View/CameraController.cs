/*
 * Remembers where the camera stood when it was created and puts it back there when the game state
 * turns to the main menu or the challenge mode. In between, a caller runs MoveCameraSequence,
 * whose tween is kept in a field so that a newer move or the deactivation can end it. Confetti
 * runs as a sequence of its own and doesn't touch the camera.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Moves the board's camera from table to table, and throws confetti.</summary>
public sealed class CameraController : Component
{
    const float BetweenConfetti = 0.25f;

    Vector3 camInitialPosition;
    Tween? cameraMovementTween;

    public static CameraController? Instance => The<CameraController>();

    /// <summary>Thrown one after the other when there is something to celebrate.</summary>
    public List<Particles> ConfettiParticles { get; } = [];

    public Vector3 GetCameraCurrentPosition() => Object.Transform.Position;

    public Vector2 WorldToScreenPoint(Vector3 place) => Camera.Main?.ToScreen(place) ?? Screen.Size / 2;

    public void ResetCameraPosition() => Object.Transform.Position = camInitialPosition;

    /// <summary>Ends when the camera has arrived.</summary>
    public IEnumerator<Wait> MoveCameraSequence(Vector3 targetPosition, float duration)
    {
        // Two tweens on one position would pull against each other, so the former ends first.
        cameraMovementTween?.Kill();
        cameraMovementTween = this.MoveTo(targetPosition, duration).With(Ease.InOutSine);
        yield return cameraMovementTween;
    }

    /// <summary>
    /// Counts the pause after the last one too, as PlayOneByOne does: 4 particles give 4 × 0.25 = 1
    /// second.
    /// </summary>
    public float GetConfettiTotalPlayTime() => BetweenConfetti * ConfettiParticles.Count;

    public void PlayConfettiParticles() => StartSequence(PlayOneByOne());

    protected override void WhenCreated() => camInitialPosition = Object.Transform.Position;

    protected override void WhenActive() => this.Listen(EventTypes.GAME_STATE_CHANGED, OnGameStateChanged);

    protected override void WhenInactive() => cameraMovementTween?.Kill();

    void OnGameStateChanged(object? parameter)
    {
        if (parameter is GameStateChangedEParams { GameState: GameStates.MAIN_MENU or GameStates.CHALLENGE_MODE })
            ResetCameraPosition();
    }

    IEnumerator<Wait> PlayOneByOne()
    {
        foreach (var confetti in ConfettiParticles)
        {
            confetti.Play();
            yield return BetweenConfetti;
        }
    }
}
