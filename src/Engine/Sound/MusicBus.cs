/*
 * Schedules the notes of a looping score onto the bus's voices and fades between playing, paused
 * and stopped. While a tune plays, the public calls set a goal level and the state to enter on
 * reaching it; the mixer then drives Mix or Skip, which move the level and let EndFade complete
 * the change. A tune that must wait for the old one to fade sits in nextScore. The mixer holds the
 * gate around Mix and Skip, and the public calls take it themselves.
 */
namespace Engine;

/// <summary>Plays one looping tune at a time.</summary>
public sealed class MusicBus : SoundBus
{
    /// <summary>Notes are delayed by a random amount up to this, to sound hand-played.</summary>
    const int LongestDelay = SoundMixer.Rate * 12 / 1000;

    BackgroundJob<Score>? score;
    BackgroundJob<Score>? nextScore;
    float nextVolume;
    State state;
    State stateAfterFade;
    float level;
    float goal;
    float changePerBlock;
    int position;
    int note;
    int round;

    /// <summary>The phrase that each stopped tune had reached, and its round. There it goes on.</summary>
    readonly Dictionary<BackgroundJob<Score>, (int Position, int Round)> reached = [];

    readonly Func<string, BackgroundJob<Score>?> findTune;

    internal MusicBus(Lock gate, Func<string, BackgroundJob<Score>?> findTune)
        : base(gate, new Room(seconds: 1.7f, size: 1.7f, softness: 0.35f), voiceLimit: 56)
    {
        this.findTune = findTune;
    }

    enum State { Stopped, Paused, Playing }

    /// <summary>The tune played last; empty before the first.</summary>
    public string Tune { get; private set; } = "";

    /// <summary>False also while the music fades out, unless another tune follows.</summary>
    public bool IsPlaying => state == State.Playing && (stateAfterFade == State.Playing || nextScore != null);

    private protected override float Gain => base.Gain * level;

    /// <summary>Fades out what is playing, even the same tune, and begins this one with the phrase that it had reached before.</summary>
    public void Play(string tune, float fade = 0.5f, float volume = 1)
    {
        // Runs outside the lock, so that preparing a score can't hold up the mixer. An unknown
        // name leaves the current music alone.
        if (findTune(tune) is not { } found)
            return;

        lock (Gate)
        {
            Tune = tune;
            nextScore = found;
            nextVolume = volume;
            if (state == State.Playing)
                Fade(0, fade, State.Stopped);
            else
                BeginNext();
        }
    }

    public void Stop(float fade = 0) => End(fade, State.Stopped);

    /// <summary>Pauses the tune at its current position.</summary>
    public void Pause(float fade = 0) => End(fade, State.Paused);

    /// <summary>Resumes paused music, or restarts stopped music.</summary>
    public void Resume(float fade = 0.25f, float volume = 1)
    {
        lock (Gate)
        {
            // Music that is fading out passes this test, and its level turns round from where it
            // is. A stopped tune starts from position 0, as only BeginNext looks up its phrase.
            if (score == null || state == State.Playing && stateAfterFade == State.Playing)
                return;

            state = State.Playing;
            Fade(volume, fade, State.Playing);
        }
    }

    internal override void Mix(MixBlock total)
    {
        if (state != State.Playing || score?.Ready is not { } playing)
            return;

        // Notes must start before the voices are mixed, and EndFade comes last so that the final
        // block still ramps to zero before Rewind silences it.
        StartNotes(playing);
        MoveLevel(1);
        base.Mix(total);
        EndFade();
    }

    internal override void Skip(int frames)
    {
        if (state != State.Playing)
            return;

        MoveLevel(frames / (float)SoundMixer.BlockFrames);
        EndFade();
    }

    void End(float fade, State then)
    {
        lock (Gate)
        {
            nextScore = null;
            if (state == State.Playing)
                Fade(0, fade, then);
            else if (then == State.Stopped)
                Rewind();
        }
    }

    void Fade(float to, float seconds, State then)
    {
        goal = to;
        stateAfterFade = then;
        // Takes at least one block: going from 1 to 0 in 0.5 seconds is 256 / 24000, about 0.011
        // per block.
        changePerBlock = Math.Abs(to - level) * SoundMixer.BlockFrames / Math.Max(SoundMixer.BlockFrames, seconds * SoundMixer.Rate);
    }

    void MoveLevel(float blocks)
    {
        var change = changePerBlock * blocks;
        level = level < goal ? Math.Min(goal, level + change) : Math.Max(goal, level - change);
    }

    void EndFade()
    {
        if (level != goal || stateAfterFade == State.Playing)
            return;

        state = stateAfterFade;
        if (state == State.Stopped)
            Rewind();
        if (nextScore != null)
            BeginNext();
    }

    void BeginNext()
    {
        // Must come before score changes, since it files the position under the old score. If the
        // same tune follows, the lookup below can find that entry.
        Rewind();
        score = nextScore;
        nextScore = null;
        if (score != null)
            (position, round) = reached.GetValueOrDefault(score);
        state = State.Playing;
        level = nextVolume;
        Fade(nextVolume, 0, State.Playing);
    }

    void Rewind()
    {
        state = State.Stopped;
        Silence();
        // EndFade and BeginNext may both rewind; the second time position is 0 and must not
        // overwrite the phrase.
        if (position > 0 && score?.Ready is { } stopped)
            reached[score] = (stopped.PhraseAt(position), round);

        position = 0;
        note = 0;
    }

    void StartNotes(Score playing)
    {
        var end = position + SoundMixer.BlockFrames;
        StartNotes(playing, end);

        if (end >= playing.Length)
        {
            // The last notes keep ringing into the next loop.
            position -= playing.Length;
            // With length 1000 and position 768, end goes from 1024 to 24 and position to -232, so
            // a note at 10 gets a delay of at least 242.
            end -= playing.Length;
            note = 0;
            round++;
            StartNotes(playing, end);
        }

        position = end;
    }

    void StartNotes(Score playing, int end)
    {
        // Relies on notes being sorted by Start, as it stops at the first one beyond this block.
        for (; note < playing.Notes.Length && playing.Notes[note].Start < end; note++)
        {
            var next = playing.Notes[note];
            // After BeginNext the search starts at note 0, so notes before the resumed phrase are
            // passed over here.
            if (next.Start < position || !next.IsPlayedIn(round))
                continue;

            var dice = Score.Hash(round, note);
            var delay = next.Start - position + (int)(dice % LongestDelay);
            var touch = 0.85f + 0.15f * (dice >> 16 & 255) / 255;
            Begin(next.Clip, next.Volume * touch, pitch: 1, next.Pan, delay);
        }
    }
}
