/*
 * Shows particle effects over time, one row for each effect with five moments side by side.
 * DrawRow and DrawPages both end in DrawMoments, which plays the effect in a headless game of its
 * own and copies a frame after each time step. Every call also moves the shared row counter on, so
 * the calls in Draw run down the sheet in order, and their number must match the ten cells of its
 * height.
 */
using System.Numerics;
using SkiaSharp;

namespace Gallery;

/// <summary>A row for each effect, from its beginning to its end, as the game itself plays it.</summary>
sealed class EffectsSheet() : ArtSheet(Moments * Cell, 10 * Cell)
{
    const int Cell = 420;
    const int Moments = 5;

    int row;

    protected override void Draw()
    {
        DrawRow("sparkles", Effects.Sparkles, step: 0.12f);
        DrawRow("light ring", Effects.LightRing, step: 0.08f);
        DrawRow("landing", Effects.Landing, step: 0.08f);
        DrawRow("twinkling", Effects.Twinkling, step: 0.4f);
        DrawRow("trail", Effects.Trail, step: 0.08f, flight: 500);
        DrawRow("dust", Effects.Dust, step: 0.12f);
        DrawRow("shards", Effects.Shards(SKColor.Parse("#A6E2FA")), step: 0.16f);
        DrawPages("confetti shot", coin => Particles.Add(coin, Effects.ConfettiShot), step: 0.35f);
        DrawPages("confetti rain", coin => Particles.Add(coin, Effects.ConfettiRain, new Vector3(0, 500, 0)), step: 0.9f);
        DrawPages("fireworks", coin =>
        {
            Picture.Add(coin, new DimmingArt(DimmingArt.UnderRays));
            return Fireworks.Add(coin);
        }, step: 0.4f);
    }

    /// <param name="flight">How far the coin flies within the row.</param>
    void DrawRow(string name, ParticleEffect effect, float step, float flight = 0) => DrawMoments(name, step, 1, coin =>
    {
        coin.Transform.LocalPosition = new Vector3(-flight / 2, 0, 0);
        // The flight lasts as long as all five moments: 500 at a step of 0.08 runs from -250 to
        // 250 in 0.4 seconds. With a flight of 0 the coin stays in the middle.
        coin.MoveLocalXTo(flight / 2, step * Moments).With(Ease.Linear);
        return Particles.Add(coin, effect);
    });

    void DrawPages(string name, Func<SceneObject, Particles> add, float step) => DrawMoments(name, step, 0.3f, add);

    void DrawMoments(string name, float step, float scale, Func<SceneObject, Particles> add)
    {
        using var game = new HeadlessGame(new GameDefinition("Effects", [new("Stage", _ => Build(add))]));
        for (var moment = 0; moment < Moments; moment++)
        {
            // Time advances before the frame is drawn, so the first cell shows the effect one step
            // in; at a step of 0.12 the cells show 0.12 to 0.6 seconds.
            game.Advance(step);
            using var place = Canvas.Moved(moment * Cell, row * Cell);
            Canvas.ClipRect(SKRect.Create(Cell - 4, Cell - 4));
            using var picture = game.Draw(scale);
            // A picture wider than the cell gets a negative offset, so its middle stays visible
            // and the clip cuts the rest: a width of 1000 gives -290.
            Canvas.DrawImage(picture, (Cell - picture.Width) / 2, (Cell - picture.Height) / 2, SKSamplingOptions.Default);
        }

        Text(name, 16, row++ * Cell + 28, new("text", 28, Palette.Ink), TextAlign.Left);
    }

    static void Build(Func<SceneObject, Particles> add)
    {
        var page = Engine.Canvas.Add("Page");
        Picture.Add(page, new BoardArt(Screen.Width, Screen.Height));
        add(Picture.Add(page, new CoinArt(12, 79))).Play();
    }
}
