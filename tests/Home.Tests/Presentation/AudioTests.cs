/*
 * Records the sound output of a level in memory and judges sounds by the loudest sample in a
 * stretch of time. Loudness moves the game on and measures only what is written meanwhile, so a
 * test triggers a sound first and then calls it. Sounds that still ring would spoil the next
 * measurement, which is why tests let a few seconds pass in between.
 */
using Quenmarsh.Vellacor;
using Quenmarsh.Vellacor.Endless;
using Races.LegacyRace.Runtime;
using Races.RaceCommon.Scripts.UI;

namespace Game.Tests.Presentation;

/// <summary>Runs a level with the music off.</summary>
public sealed class AudioTests : IDisposable
{
    readonly MemoryStream recording = new();
    readonly HeadlessGame game;

    public AudioTests()
    {
        game = Stage.PlayLevel(new HeadlessHost { Sound = new WavSoundOutput(recording) });
        GlobalVariables.GameData.Settings.Musics = false;
        // Raised after the setting has changed, so that the music takes it up; the three seconds
        // that follow let the level fall silent.
        Raise(AudioEnum.Activation_Music);
        game.Advance(3);
    }

    static Pool Pool => DataFolder.Assets.Read<Pool>("sound-pool", Pool.FindErrors);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Every_sound_event_maps_to_an_existing_sound()
    {
        // Except leaves the names that the sound system doesn't know. A sound that no event uses
        // passes.
        Assert.Empty(Pool.soundEffectData.Select(static effect => effect.sound).Except(SoundSystem.AllSounds));
        Assert.Empty(Pool.backgroundData.Select(static tune => tune.sound).Except(SoundSystem.AllTunes.Select(static tune => tune.Name)));
    }

    [Fact]
    public void Sounds_play_unless_they_are_off()
    {
        // Proves the silence on which the later measurements rest.
        Assert.Equal(0, Loudness(1));
        game.Tap(PlayedSlot(0));
        Assert.NotEqual(0, Loudness(1));
        game.Advance(3);
        Overtake();
        Assert.NotEqual(0, Loudness(1));

        GlobalVariables.GameData.Settings.Sounds = false;
        game.Advance(3);
        game.Tap(PlayedSlot(0));
        game.Tap(GamePlayUIController.Instance!.DealButton);
        Overtake();
        Assert.Equal(0, Loudness(1));

        (GlobalVariables.GameData.Settings.Sounds, GlobalVariables.RemoteConfigRecord!.Music) = (true, 0);
        // With the player's sounds on again, a Music value of 0 in the remote configuration must
        // silence the tap as well.
        game.Tap(PlayedSlot(0));
        Assert.Equal(0, Loudness(1));
    }

    [Fact]
    public void The_repeating_table_sound_stops_when_the_controller_goes_inactive()
    {
        AudioEnum.LevelEndVudoRemove.Raise(new TableEndAudioEventData(Start: true));
        Assert.NotEqual(0, Loudness(1));

        var controller = AudioController.Instance!.Object;
        controller.SetActive(false);
        // Active again before measuring, so the sound must not resume either.
        controller.SetActive(true);
        game.Advance(4);
        Assert.Equal(0, Loudness(1));
    }

    /// <summary>Whether the event plays a sound within a second.</summary>
    [Theory]
    [InlineData(AudioEnum.Merge, null, false)]
    [InlineData(AudioEnum.NextLevelUpdateButton, null, false)]
    [InlineData(AudioEnum.LevelCompleted, null, true)]
    public void A_sound_plays_only_when_its_condition_holds(AudioEnum type, object? parameter, bool isHeard)
    {
        // All three events come without a parameter, and only LevelCompleted is heard then.
        Raise(type, parameter);
        Assert.Equal(isHeard, Loudness(1) != 0);
    }

    [Fact]
    public void The_music_follows_the_game_state()
    {
        GlobalVariables.GameData.Settings.Musics = true;
        Raise(AudioEnum.Activation_Music);
        Assert.Equal((true, "level"), (Sounds.Music.IsPlaying, Sounds.Music.Tune));

        GameStateManager.Instance!.ChangeState(GameStates.LEVEL_FAIL);
        game.Advance(1);
        Assert.False(Sounds.Music.IsPlaying);

        GameStateManager.Instance.ChangeState(GameStates.MAIN_MENU);
        Assert.Equal((true, "home"), (Sounds.Music.IsPlaying, Sounds.Music.Tune));
    }

    static SlotSystem PlayedSlot(int slot) => TableManager.CurrentSlots!.SlotSystems[slot];

    /// <summary>The player takes a rival's place on the page of a race.</summary>
    static void Overtake() => Instances.The<NewRaceMainPopup>()!.Object.AllInChildren<RaceTrack>().Single().Overtaken!(true);

    static void Raise(AudioEnum type, object? parameter = null) => AudioEventManager.Instance!.Raise(parameter, type);

    int Loudness(float seconds)
    {
        var from = (int)recording.Length;
        game.Advance(seconds);
        // The buffer is fetched after the advance, since a growing stream replaces its array, and
        // cut at Length, because the array can be longer than what was written.
        var samples = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, short>(recording.GetBuffer().AsSpan(from, (int)recording.Length - from));
        var loudest = 0;
        // Widened to int first, because the absolute value of -32768 doesn't fit in a short and
        // Math.Abs would throw.
        foreach (var sample in samples)
            loudest = Math.Max(loudest, Math.Abs((int)sample));

        return loudest;
    }
}
