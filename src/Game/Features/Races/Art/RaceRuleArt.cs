/*
 * Fills in the two painting steps of a round window: PaintPlace lays the race's colours and rays,
 * and PaintHero shows the start, the goal or the prize on top. Coordinates have their zero in the
 * middle of the window. Racers go through PaintRacer, which adds a flame in space and adjusts the
 * size for the big race, so the rule cases hold just positions and sizes.
 */
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>What a window of a race's rules shows.</summary>
public enum RaceRule { Start, Goal, Prize }

/// <summary>One of the three windows of a race's rules.</summary>
public sealed record RaceRuleArt(RaceKind Race, RacerLook Me, RaceRule Rule) : RoundWindowArt(Race.Color)
{
    static readonly RacerLook panda = new("panda", RaceKind.RivalColor(0));
    static readonly RacerLook tiger = new("tiger", RaceKind.RivalColor(3));

    protected override void PaintPlace(SKCanvas canvas)
    {
        // The three Pick calls are the upper, middle and lower colour of one gradient. The same
        // position in each call belongs to the same race kind, so a column of them has to be
        // changed together.
        canvas.Fill(Shape.Box(-200, -200, 400, 400), Brush.Down(
            Race.Pick("#2E1E9C", "#7CD8F6", "#7CCBF0", "#3F9CF0"), Race.Pick("#7A34D0", "#1FB0E6", "#FFEDB0", "#DDF6FF"),
            Race.Pick("#F06AC0", "#1489D6", "#F2A45C", "#6C668E")));
        canvas.DrawCentred(new RaysArt(220, Race.Pick("#8FD8FF", "#FFFFFF", "#FFFFFF", "#FFFFFF"), 0.6f, 12), 0, 0);
    }

    protected override void PaintHero(SKCanvas canvas)
    {
        // Rockets hang on their windows, the others stand on their ground.
        var ground = Race == RaceKind.Space ? 0 : Race == RaceKind.Big ? 20 : 92;
        switch (Rule)
        {
            case RaceRule.Start:
                canvas.DrawTurned(new IconArt(Icon.Star, 84), 96, -96, 14);
                canvas.DrawTurned(new IconArt(Icon.Star, 62), -104, -84, -12);
                // Ground - 26 gives y -26 in space, -6 in the big race and 66 otherwise. Just the
                // rocket is tilted.
                PaintRacer(canvas, Me, 0, ground - 26, 1.24f, Race == RaceKind.Space ? 10 : 0);
                break;

            case RaceRule.Goal:
                // The rivals are painted before the player, who therefore overlaps them. In space
                // the player is ahead by being higher, at -36 against 46 and 56. Elsewhere the
                // player stands lower and larger, as if nearer: on ground 92 that is 102 against
                // 12 and 22.
                PaintRacer(canvas, panda, -92, ground + (Race == RaceKind.Space ? 46 : -80), 0.74f);
                PaintRacer(canvas, tiger, 92, ground + (Race == RaceKind.Space ? 56 : -70), 0.74f);
                PaintRacer(canvas, Me, 0, ground + (Race == RaceKind.Space ? -36 : 10), 1.06f);
                canvas.DrawCentred(new MedalArt(1, 92), 78, -128);
                break;

            default:
                PaintPrize(canvas);
                break;
        }
    }

    void PaintPrize(SKCanvas canvas)
    {
        switch (Race)
        {
            case RaceKind.Space:
                canvas.PaintPlanet(0, 92, 120, SpacePainting.Blue, SpacePainting.Mint, ringed: true);
                canvas.DrawCentred(new ChestArt(226, ChestTier.Gold), 0, -62);
                break;

            case RaceKind.Island:
                canvas.PaintIsland(0, 100, 1);
                canvas.DrawCentred(new ChestArt(200, ChestTier.Gold), 4, 14);
                break;

            default:
                canvas.DrawCentred(new ChestArt(150, ChestTier.Silver), -96, 60);
                canvas.DrawCentred(new ChestArt(140, ChestTier.Wood), 100, 64);
                // The gold chest comes last so that it stands in front of the other two.
                canvas.DrawCentred(new ChestArt(220, ChestTier.Gold), 0, -4);
                break;
        }

        canvas.DrawSparks((-120, -100, 22), (124, -70, 26));
    }

    void PaintRacer(SKCanvas canvas, RacerLook racer, float x, float y, float scale, float turn = 0)
    {
        // The flame must be painted before the rocket that covers its upper end. Its transform
        // ends with this block, because DrawVehicle applies the same position, scale and turn
        // itself.
        if (Race == RaceKind.Space)
        {
            using var place = canvas.Moved(x, y, scale, turn);
            canvas.Draw(new RocketFlameArt(), -45, 96);
        }

        // In the big race the vehicle is drawn at nine tenths, so the start's 1.24 becomes 1.116.
        // The flame needs no such factor since it is drawn in space alone.
        canvas.DrawVehicle(Race.Vehicle(racer), x, y, Race == RaceKind.Big ? 0.9f * scale : scale, turn);
    }
}
