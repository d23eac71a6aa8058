namespace Engine;

/// <summary>How a sound is made: a few layers on top of each other. Times are milliseconds throughout.</summary>
sealed record SoundRecipe
{
    public SoundLayer[] Layers { get; init; } = [];

    /// <summary>How many versions there are, each one note further along the scale.</summary>
    public int Steps { get; init; } = 1;

    /// <summary>Decibels above or below the common peak.</summary>
    public float Level { get; init; }

    /// <summary>Decibels that each step adds. High notes carry further, so they want less.</summary>
    public float LevelPerStep { get; init; }

    /// <summary>Reverb send, 0 to 1.</summary>
    public float Room { get; init; } = 0.2f;

    /// <summary>Sample rate. Low-pitched sounds can use half the default.</summary>
    public int Rate { get; init; } = SoundMixer.Rate;

    /// <summary>Synthesised at start-up instead of on first use.</summary>
    public bool Early { get; init; }

    /// <summary>The pitch of the first note, untransposed.</summary>
    public Pitch Home => Pitch.Parse(Layers[0].Notes.Split(' ', '>')[0]);
}

/// <summary>One voice of a recipe: a tone, noise, or another recipe, played once or as a row of notes.</summary>
sealed record SoundLayer
{
    /// <summary>Another recipe to play; none = <see cref="Partials"/> or <see cref="Noise"/>.</summary>
    public string? Sound { get; init; }

    public bool Noise { get; init; }

    /// <summary>Pairs of frequency ratio and strength.</summary>
    public float[][] Partials { get; init; } = [[1, 1]];

    /// <summary>How much sooner high partials fade than low ones.</summary>
    public float Damping { get; init; } = 0.7f;

    /// <summary>Cents to two quieter copies above and below the tone, for a chorus effect.</summary>
    public float Detune { get; init; }

    /// <summary>Notes or hertz, one after the other; <c>220>160</c> glides.</summary>
    public string Notes { get; init; } = "C5";

    /// <summary>Time between two notes; 0 = a chord.</summary>
    public Glide Every { get; init; }

    /// <summary>Number of notes, if the row is to be played more than once or not to its end.</summary>
    public int Times { get; init; }

    /// <summary>Random timing variation, 0 to 1.</summary>
    public float Loose { get; init; }

    public float After { get; init; }

    public float Attack { get; init; } = 1;

    public float Hold { get; init; }

    /// <summary>Time until the amplitude has fallen to 1 %.</summary>
    public float Decay { get; init; } = 100;

    /// <summary>From the first note to the last.</summary>
    public Glide Volume { get; init; } = 1;

    /// <summary>What each step of the sound adds to the volume.</summary>
    public float VolumePerStep { get; init; }

    public Glide? Lowpass { get; init; }

    public Glide? Highpass { get; init; }

    public Glide? Band { get; init; }
}
