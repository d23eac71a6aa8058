/*
 * Expands a written tune into a flat list of timed notes, once, in the constructor. Each line of
 * Form names a phrase and its parts; AddPart walks the bars of every alternative line, and AddSign
 * turns each sign into notes with clips from the library. All alternatives and ornaments are in
 * the list. Which of them sound is decided later by ScoreNote.IsPlayedIn, which hashes the loop
 * number, so nothing random is stored.
 */
namespace Engine;

/// <summary>The notes of a tune. Lines and ornaments are chosen at random, so that loops differ.</summary>
sealed class Score
{
    readonly List<ScoreNote> notes = [];
    readonly List<int> phrases = [];
    readonly SoundLibrary library;
    readonly Tune tune;
    readonly float framesPerBar;
    /// <summary>
    /// Goes up with each part of each form line, so that their alternatives are chosen
    /// independently.
    /// </summary>
    int choices;

    public Score(Tune tune, SoundLibrary library)
    {
        this.tune = tune;
        this.library = library;
        framesPerBar = tune.BeatsPerBar * 60 * SoundMixer.Rate / tune.Tempo;

        var bar = 0;
        // The first word is the phrase, the others are the parts playing in it.
        foreach (var words in tune.Form.Select(line => line.Split(' ')))
        {
            var phrase = tune.Phrases[words[0]];
            phrases.Add((int)(bar * framesPerBar));
            foreach (var part in words[1..])
                AddPart(phrase, part, bar);

            // The chords alone set a phrase's length; the lines of its parts are fitted to it.
            bar += Bars(phrase.Chords).Length;
        }

        Length = (int)(bar * framesPerBar);
        Notes = [.. notes.OrderBy(note => note.Start)];
    }

    /// <summary>In order of time.</summary>
    public ScoreNote[] Notes { get; }

    /// <summary>Loop length in frames.</summary>
    public int Length { get; }

    /// <summary>Where the phrase begins that is played at this position.</summary>
    public int PhraseAt(int position) => phrases.FindLast(start => start <= position);

    /// <summary>A deterministic pseudo-random number for a loop and a choice.</summary>
    public static uint Hash(int round, int thing)
    {
        // The products wrap around in 32 bits, which the mixing relies on. Equal arguments give
        // equal numbers, so notes can be asked one by one and still agree.
        var mixed = (uint)round * 0x9E3779B1 ^ (uint)thing * 0x85EBCA77;
        mixed = (mixed ^ mixed >> 15) * 0x2C1B3C6D;
        mixed = (mixed ^ mixed >> 12) * 0x297A2D39;
        return mixed ^ mixed >> 15;
    }

    static string[] Bars(string line) => line.Split('|');

    static string[] Signs(string bar) => bar.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    void AddPart(TunePhrase phrase, string name, int firstBar)
    {
        var part = tune.Parts[name];
        // A phrase's own lines for the part replace its patterns altogether.
        var lines = phrase.Lines.GetValueOrDefault(name, part.Patterns);
        var chords = Bars(phrase.Chords);
        var choice = choices++;

        for (var alternative = 0; alternative < lines.Length; alternative++)
        {
            var bars = Bars(lines[alternative]);
            for (var bar = 0; bar < chords.Length; bar++)
            {
                // A line with fewer bars than the phrase starts over: with two bars, bar 2 takes
                // bar 0 again.
                var signs = Signs(bars[bar % bars.Length]);
                var chordsOfBar = Signs(chords[bar]);
                for (var i = 0; i < signs.Length; i++)
                {
                    var inBar = i / (float)signs.Length;
                    // Chords share the bar evenly too. With two chords and four signs, the signs
                    // take chords 0, 0, 1, 1. A bar with signs needs at least one chord.
                    var chord = new Chord(chordsOfBar[(int)(inBar * chordsOfBar.Length)]);
                    // Full volume on the first sign, less on the other beats, least between them.
                    // With eight signs in four beats, sign 2 falls on beat 1 and gets 0.88, sign 1
                    // gets 0.76.
                    var accent = i == 0 ? 1 : inBar * tune.BeatsPerBar % 1 == 0 ? 0.88f : 0.76f;
                    // Swells from 0.8 to 1 in the middle of the phrase and back.
                    var breath = 0.8f + 0.2f * MathF.Sin(MathF.PI * (bar + inBar) / chords.Length);
                    AddSign(signs[i], part, chord, new ScoreNote
                    {
                        Start = (int)((firstBar + bar + inBar) * framesPerBar),
                        Volume = tune.Volume * part.Volume * accent * breath,
                        Pan = part.Pan,
                        Choice = choice,
                        Alternative = alternative,
                        Alternatives = lines.Length,
                    });
                }
            }
        }
    }

    void AddSign(string sign, TunePart part, Chord chord, ScoreNote note)
    {
        // Brackets come off before the sign is split at +, so the notes of (C5+E5) are all
        // ornaments. They share a start, hence also the decision whether to play.
        if (sign[0] == '(')
        {
            AddSign(sign[1..^1], part, chord, note with { IsOrnament = true });
            return;
        }

        if (sign.Contains('+'))
        {
            foreach (var together in sign.Split('+'))
                AddSign(together, part, chord, note);

            return;
        }

        var lowest = Pitch.Parse(part.From);
        switch (sign[0])
        {
            case '.':
                break;
            case '*':
                for (var i = 0; i < chord.Count; i++)
                    Add(chord.Tone(i, lowest));
                break;
            case 'R':
                Add(chord.Root(lowest));
                break;
            case >= '1' and <= '9':
                // Digits count from 1, tones from 0. For a C chord from C4, 5 is index 4: one
                // octave up and the second key, which is E5.
                Add(chord.Tone(sign[0] - '1', lowest));
                break;
            default:
                Add(Pitch.Parse(sign));
                break;
        }

        // Copies the template and adds the clip. The library only describes the clip here; its
        // samples are made later.
        void Add(Pitch pitch) => notes.Add(note with { Clip = library.Note(part.Sound, pitch) });
    }
}

readonly record struct ScoreNote
{
    /// <summary>
    /// In frames from the start of the loop.
    /// </summary>
    public int Start { get; init; }

    public SoundClip Clip { get; init; }

    public float Volume { get; init; }

    public float Pan { get; init; }

    /// <summary>Notes of one line share a choice, so that a line is played whole or not at all.</summary>
    public int Choice { get; init; }

    public int Alternative { get; init; }

    public int Alternatives { get; init; }

    public bool IsOrnament { get; init; }

    /// <summary>
    /// The remainder matches exactly one alternative in each round, so one line of a choice is
    /// played. Ornaments pass a second test, hashed with their start instead of the choice.
    /// </summary>
    public bool IsPlayedIn(int round) =>
        Score.Hash(round, Choice) % Alternatives == Alternative && (!IsOrnament || Score.Hash(round, Start) % 2 == 0);
}
