namespace Quenmarsh.Vellacor.Endless;

/// <summary>The music: one tune at home, another in a level, silence in between.</summary>
partial class AudioController
{
    const float FadeSeconds = 0.5f;

    /// <summary>Begins the music of the game's state, or ends it where there is none.</summary>
    public void UpdateMusicStatus()
    {
        AudioEnum? track = GameStateManager.Instance?.GetCurrentGameState() switch
        {
            GameStates.PLAYING or GameStates.CHALLENGE_MODE or GameStates.TUTORIAL => AudioEnum.BackgroundGameplay,
            GameStates.MAIN_MENU => AudioEnum.BackgroundMainMenu,
            _ => null,
        };
        if (track is not { } type || Settings is { Musics: false })
            StopBackgroundMusic(pause: false, FadeSeconds);
        else if (SoundsPool.GetMusicClip(type) is { } tune)
            Sounds.Music.Play(tune, FadeSeconds, VolumeOf(type));
    }

    /// <param name="pause">It can be taken up where it was.</param>
    /// <param name="fadeDuration">Seconds until it is silent.</param>
    public void StopBackgroundMusic(bool pause, float fadeDuration = 0)
    {
        if (pause)
            Sounds.Music.Pause(fadeDuration);
        else
            Sounds.Music.Stop(fadeDuration);
    }

    /// <summary>Takes up paused music.</summary>
    public void ContinueBackgroundMusic(AudioEnum type)
    {
        if (Config is not { Music: 0 } && Settings is { Musics: true })
            Sounds.Music.Resume(volume: VolumeOf(type));
    }

    /// <summary>Who comes out of the tutorial goes on hearing what was playing.</summary>
    void OnGameStateChanged(object? parameter)
    {
        if (parameter is GameStateChangedEParams { PreviousGameState: not GameStates.TUTORIAL })
            UpdateMusicStatus();
    }

    void SwitchMusic(object? parameter)
    {
        if (Settings is { Musics: true })
            UpdateMusicStatus();
        else
            StopBackgroundMusic(pause: false);
    }
}
