/*
 * Paints a cut-out of a race's page, 884 wide instead of 1080, with the place and the rivals of
 * that race kind. Paint clips to the window and then shifts and scales the canvas, so the cases
 * below it work in page units. The player's vehicle is not painted here: Hero converts its page
 * position to picture units for whoever draws it in front. Both rely on Scale and Top, so a change
 * to either one moves the scene and the vehicle together.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The window of a race's offer: its place and the rivals. The player's vehicle stands in front of it.</summary>
public sealed record RaceOfferArt(RaceKind Race) : Art
{
    /// <summary>The page's width in this picture's units.</summary>
    const float Scale = 884 / 1080f;

    /// <summary>Which part of the page it shows.</summary>
    float Top => Race switch { RaceKind.Space => 180, RaceKind.Island => 250, RaceKind.Big => 90, _ => 110 };

    /// <summary>The place, size and tilt of the player's vehicle.</summary>
    public (float X, float Y, float Scale, float Turn) Hero
    {
        // This repeats by hand the shift and scale that Paint sets on the canvas. In space, page
        // point (540, 654) with Top 180 becomes about (442, 388), and size 1.83 becomes about 1.5.
        // The turn needs no conversion.
        get
        {
            var (x, y, scale, turn) = Race switch
            {
                RaceKind.Space => (540f, 654f, 1.83f, 0f),
                RaceKind.Island => (440, 980, 2.1f, -4),
                RaceKind.Big => (CanyonPainting.OnSlope(712, 176).X, CanyonPainting.OnSlope(712, 176).Y, 1.76f, 0),
                _ => (640, 790, 2.05f, -2),
            };
            return (Scale * x, Scale * (y - Top), Scale * scale, turn);
        }
    }

    public override SKSize Size => new(884, 676);

    public override void Paint(SKCanvas canvas)
    {
        // The upper corners are rounded by 44 and the lower ones are square. The clip is set
        // before the page transform because this outline is in picture units.
        using var window = Contour.Of("M0 676 V44 A44 44 0 0 1 44 0 H840 A44 44 0 0 1 884 44 V676 Z");
        using var clip = canvas.Within(window);
        // Page height Top lands on the upper edge of the picture. The 676 units of height show
        // about 826 page units, so Top 110 shows the page from 110 to about 936.
        using var page = canvas.Moved(0, -Scale * Top, Scale);
        switch (Race)
        {
            case RaceKind.Space:
                canvas.PaintCosmos();
                canvas.DrawCentred(new RaysArt(640, SKColor.Parse("#8FD8FF"), 0.6f, 16), 540, 560);
                canvas.PaintPlanet(860, 490, 112, SpacePainting.Blue, SpacePainting.Mint, ringed: true);
                canvas.PaintPlanet(190, 440, 62, SpacePainting.Coral, SpacePainting.Sand);
                PaintRocket(canvas, "panda", 0, 210, 760, -7);
                PaintRocket(canvas, "tiger", 1, 870, 800, 8);
                canvas.DrawSparks((380, 470, 24), (700, 520, 20), (660, 400, 14));
                break;

            case RaceKind.Island:
                canvas.PaintSeascape();
                canvas.PaintIsland(820, 640, 1.05f);
                canvas.DrawCentred(new ChestArt(186, ChestTier.Gold), 826, 552);
                canvas.DrawVehicle(Race.Vehicle(Rival("panda", 0)), 166, 760, 1);
                canvas.DrawVehicle(Race.Vehicle(Rival("tiger", 1)), 880, 920, 1.2f, -3);
                canvas.DrawSparks((740, 470, 22), (930, 460, 18), (250, 560, 20));
                break;

            case RaceKind.Big:
                canvas.PaintCanyon();
                canvas.PaintSlope();
                // Index gives the position that picks the rival's colour. The f suffixes in the
                // first tuple make the whole array float; with whole numbers, radius / 100 would
                // be an integer division and give 0. Here radius 56 gives a scale of 0.56.
                foreach (var (i, (x, radius, animal)) in new[] { (76f, 56f, "panda"), (200, 72, "tiger"), (366, 94, "frog") }.Index())
                {
                    var centre = CanyonPainting.OnSlope(x, radius);
                    canvas.DrawVehicle(Race.Vehicle(Rival(animal, i)), centre.X, centre.Y, radius / 100);
                }

                canvas.DrawSparks((946, 320, 28), (610, 262, 18), (974, 560, 16));
                break;

            default:
                canvas.PaintStadium();
                canvas.PaintStraight();
                canvas.DrawVehicle(Race.Vehicle(Rival("panda", 0)), 196, 712, 1.1f);
                canvas.DrawSparks((786, 500, 28), (450, 430, 20), (826, 590, 15));
                break;
        }
    }

    static RacerLook Rival(string animal, int number) => new(animal, RaceKind.RivalColor(number));

    static void PaintRocket(SKCanvas canvas, string animal, int number, float x, float y, float turn)
    {
        // The flame comes first so that the rocket covers its upper end. It is 90 wide, so -45
        // centres it on the rocket's axis. The block ends this transform before DrawVehicle sets
        // the same one again; otherwise both would add up.
        using (canvas.Moved(x, y, 1.15f, turn))
            canvas.Draw(new RocketFlameArt(), -45, 96);

        canvas.DrawVehicle(new RocketArt(Rival(animal, number)), x, y, 1.15f, turn);
    }
}
