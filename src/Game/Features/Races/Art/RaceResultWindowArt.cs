using Quenmarsh.Vellacor.Endless.Leaderboard;
using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The picture of a race's small result: the player's vehicle on a pile of coins, in the evening after the race.</summary>
public sealed record RaceResultWindowArt(RaceKind Race, RacerLook Player, int Rank) : Art
{
    /// <summary>The page's width in this picture's units.</summary>
    const float Scale = 812 / 1080f;

    /// <summary>The upper edge of what it shows of the page.</summary>
    const float Top = 500;

    const float PileFoot = 1110;
    const float PileRadius = 168;
    const int Places = 3;

    public override SKSize Size => new(812, 480);

    public override void Paint(SKCanvas canvas)
    {
        var frame = Shape.Box(0, 0, Size.Width, Size.Height, 44);
        using (canvas.Within(frame))
        {
            using var page = canvas.Moved(0, -Scale * Top, Scale);
            new RaceResultLandArt(Race, IsFestive: Rank <= Places).Paint(canvas);
            var pile = new PodiumStackArt(Rank, PileRadius, 6 - Math.Min(Rank, Places), Rank switch { 1 => Palette.Gold, 2 => Palette.Silver, _ => Palette.Copper });
            canvas.Draw(pile, 540 - PileRadius, PileFoot - pile.Size.Height);
            canvas.DrawVehicle(Race.Vehicle(Player), 540, PileFoot - pile.Size.Height + 20, 1.3f);
            canvas.DrawSparks((330, 700, 28), (770, 660, 34), (810, 860, 20), (270, 900, 18));
        }

        canvas.InnerShadow(frame, 4, 6, Palette.Shadow.Fade(0.35f));
    }
}
