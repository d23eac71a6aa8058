/*
 * Paints a race's vehicle for its home button. Paint sets up a space centred on the button and 123
 * units wide, asks Race for the vehicle, and places it with an offset, scale and tilt tuned for
 * that race.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The vehicle on a race's home button, which it overlaps.</summary>
/// <param name="score">Null for a star.</param>
public sealed record RaceHeroArt(RaceKind Race, RacerLook Racer, int? Score, float Length, bool IsGrey) : Art
{
    const float Button = 123;

    public override SKSize Size => new(Length, Length);

    public override SKRect Bounds => Grown(0.3f * Length);

    public override void Paint(SKCanvas canvas)
    {
        // A Length of 246 doubles the drawing, so the offsets below hold for any size.
        using var place = canvas.Moved(Length / 2, Length / 2, Length / Button);
        var vehicle = Race.Vehicle(Racer, Score) with { IsGrey = IsGrey };
        switch (Race)
        {
            case RaceKind.Space:
                // Repeats the rocket's placement below so that the flame tilts with it; change
                // both together. The flame comes first to lie behind, and a grey rocket has none.
                using (canvas.Moved(4, -8, 0.52f, 24))
                {
                    using var flame = canvas.Moved(-27, 92, 0.6f);
                    if (!IsGrey)
                        canvas.Draw(new RocketFlameArt(), 0, 0);
                }

                canvas.DrawVehicle(vehicle, 4, -8, 0.52f, 24);
                break;

            case RaceKind.Island:
                canvas.DrawVehicle(vehicle, -4, 42, 0.58f);
                break;

            case RaceKind.Big:
                canvas.DrawVehicle(vehicle, 2, -2, 0.56f);
                break;

            default:
                canvas.DrawVehicle(vehicle, 0, 40, 0.56f);
                break;
        }
    }
}
