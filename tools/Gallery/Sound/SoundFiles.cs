/*
 * Renders each sound and tune without waiting for real time: Record gives each one a fresh
 * SoundSystem that writes to a .wav file, and the callback plays and advances it in frames of a
 * sixtieth of a second. Once that system is disposed, Measure reads the file back and prints a row
 * under the header from Write.
 */
namespace Gallery;

/// <summary>Writes every sound and tune to a file, to be listened to and measured.</summary>
static class SoundFiles
{
    const float FrameLength = 1 / 60f;

    const float ReverbTailSeconds = 1.2f;

    public static void Write(string folder)
    {
        Directory.CreateDirectory(folder);
        Console.WriteLine($"{"",-20}{"seconds",9}{"peak dB",9}{"mean dB",9}");

        foreach (var name in SoundSystem.AllSounds)
        {
            var steps = SoundSystem.CountSteps(name);
            Record(folder, name, stage => PlayOut(stage, name, 0));
            if (steps > 1)
                Record(folder, $"{name}-steps", stage => PlaySteps(stage, name, steps));
        }

        foreach (var (name, seconds) in SoundSystem.AllTunes)
        {
            Record(folder, $"music-{name}", stage =>
            {
                stage.Music.Play(name);
                Advance(stage, seconds + ReverbTailSeconds);
            });
        }
    }

    static void PlaySteps(SoundSystem stage, string name, int steps)
    {
        for (var step = 0; step < steps; step++)
            PlayOut(stage, name, step);
    }

    /// <summary>
    /// Runs until the sound reports its end, so it suits only sounds that stop by themselves; tunes
    /// are advanced by their known length instead.
    /// </summary>
    static void PlayOut(SoundSystem stage, string name, int step)
    {
        var sound = stage.Play(name, step: step);
        while (sound.IsPlaying)
            stage.Advance(FrameLength);
    }

    static void Advance(SoundSystem stage, float seconds)
    {
        for (var passed = 0f; passed < seconds; passed += FrameLength)
            stage.Advance(FrameLength);
    }

    static void Record(string folder, string name, Action<SoundSystem> play)
    {
        var path = Path.Combine(folder, name + ".wav");
        // The block must end before the file is read below, so that the output is finished and
        // closed by then.
        using (var stage = new SoundSystem(new WavSoundOutput(File.Create(path))))
        {
            play(stage);
            Advance(stage, ReverbTailSeconds);
        }

        Measure(name, File.ReadAllBytes(path).AsSpan(WavSoundOutput.HeaderLength));
    }

    static void Measure(string name, ReadOnlySpan<byte> bytes)
    {
        // Samples are 16 bits wide, with the channels interleaved. Peak uses 20 log and mean power
        // 10 log, so a constant half amplitude gives -6.0 in both columns; pure silence gives
        // minus infinity.
        var samples = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, short>(bytes);
        double loudest = 0;
        double power = 0;
        foreach (var sample in samples)
        {
            var value = sample / (double)short.MaxValue;
            loudest = Math.Max(loudest, Math.Abs(value));
            power += value * value;
        }

        var seconds = samples.Length / (double)(SoundMixer.Rate * SoundMixer.Channels);
        Console.WriteLine($"{name,-20}{seconds,9:F2}{20 * Math.Log10(loudest),9:F1}{10 * Math.Log10(power / samples.Length),9:F1}");
    }
}
