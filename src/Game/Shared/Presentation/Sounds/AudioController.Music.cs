namespace Quenmarsh.Vellacor.Endless;

/// <summary>Background music: one track at home, another in a level.</summary>
partial class AudioController
{
    const float FadeSeconds = 0.5f;
    const float ChallengeFadeSeconds = 0.15f;
    const float ChallengeStopDelaySeconds = 0.05f;

    /// <summary>Plays the track of the current game state, or stops the music if there is none.</summary>
    public void UpdateMusicStatus()
    {
        // The music goes on while the panel of a won level is open, and into the next level.
        if (GameStateManager.Instance?.GetCurrentGameState() is GameStates.LEVEL_COMPLETE && Sounds.Music.IsPlaying)
            return;

        AudioEnum? track = GameStateManager.Instance?.GetCurrentGameState() switch
        {
            GameStates.PLAYING or GameStates.CHALLENGE_MODE or GameStates.TUTORIAL => AudioEnum.BackgroundGameplay,
            GameStates.MAIN_MENU => AudioEnum.BackgroundMainMenu,
            _ => null,
        };
        if (track is not { } type || Settings is { Musics: false })
            StopBackgroundMusic(pause: false, FadeSeconds);
        else if (SoundsPool.GetMusicClip(type) is { } tune && !(Sounds.Music.IsPlaying && Sounds.Music.Tune == tune))
            Sounds.Music.Play(tune, FadeSeconds, VolumeOf(type));
    }

    /// <param name="pause">Keeps the position for resuming.</param>
    /// <param name="fadeDuration">In seconds.</param>
    public void StopBackgroundMusic(bool pause, float fadeDuration = 0)
    {
        if (pause)
            Sounds.Music.Pause(fadeDuration);
        else
            Sounds.Music.Stop(fadeDuration);
    }

    /// <summary>Resumes paused music.</summary>
    public void ContinueBackgroundMusic(AudioEnum type)
    {
        if (Config is not { Music: 0 } && Settings is { Musics: true })
            Sounds.Music.Resume(volume: VolumeOf(type));
    }

    /// <summary>Leaving the tutorial doesn't restart the music.</summary>
    void OnGameStateChanged(object? parameter)
    {
        if (parameter is GameStateChangedEParams { PreviousGameState: not GameStates.TUTORIAL })
            UpdateMusicStatus();
    }

    /// <summary>A failed challenge only pauses the music, as the level may go on or start again.</summary>
    void ListenForChallenges()
    {
        this.Listen(EventTypesChallengeMode.CHALLENGE_LEVEL_FAILED, () => StopBackgroundMusic(pause: true, ChallengeFadeSeconds));
        this.Listen(EventTypesChallengeMode.CHALLENGE_LEVEL_COMPLETED, () =>
            Tweens.Later(this, ChallengeStopDelaySeconds, () => StopBackgroundMusic(pause: false, ChallengeFadeSeconds)));
        this.Listen(
            [
                EventTypesChallengeMode.CHALLENGE_LEVEL_TIME_ADDED, EventTypesChallengeMode.CHALLENGE_LEVEL_MOVE_ADDED,
                EventTypesChallengeMode.CHALLENGE_LEVEL_RESTARTED,
            ],
            () => ContinueBackgroundMusic(AudioEnum.BackgroundGameplay));
    }

    void SwitchMusic(object? parameter)
    {
        if (Settings is { Musics: true })
            UpdateMusicStatus();
        else
            StopBackgroundMusic(pause: false);
    }
}
