namespace UiKit;

/// <summary>Three overlapping coins, back to front, used as a button icon.</summary>
public sealed record CoinFanArt(int Back, int Between, int Front, float Length) : Art
{
    const float Diameter = 78;
    const float Step = 12;

    /// <summary>Adds two sparkles, to show that a merge is available.</summary>
    public bool Sparkles { get; init; }

    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0.25f * Length);

    public override void Paint(SKCanvas canvas)
    {
        using var place = canvas.Moved(Length / 2, Length / 2, Length / 98);
        foreach (var (i, value) in ((int[])[Back, Between, Front]).Index())
            canvas.DrawCentred(new StandingCoinArt(value, Front: false, Diameter: Diameter), 0, (i - 1) * Step);

        if (!Sparkles)
            return;

        canvas.DrawCentred(new SparkArt(26), 40, -30);
        canvas.DrawCentred(new SparkArt(15), -36, 34);
    }
}
