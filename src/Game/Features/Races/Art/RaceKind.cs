using SkiaSharp;

namespace Races.RaceCommon.Scripts.UI;

/// <summary>The four races. Each has a scene, a colour and a vehicle of its own.</summary>
public enum RaceKind { Space, Island, Big, Car }

/// <summary>The colours of each race, and its vehicles.</summary>
public static class RaceLook
{
    /// <summary>Painted on dark vehicles of rivals in turn. The player's colour isn't among them.</summary>
    static readonly SKColor[] rivalColors =
    [
        Palette.Teal, Palette.Purple, Palette.Green, Palette.Pink, Palette.Blue, SKColor.Parse("#C2477F"), SKColor.Parse("#7A8C2E"), SKColor.Parse("#3F62D8"),
        SKColor.Parse("#A0683C"),
    ];

    extension(RaceKind race)
    {
        /// <summary>Worn by the race's ribbon, home button and mini-bar.</summary>
        public SKColor Color => race.Pick("#5B63F6", "#14B4DC", "#FFAE1A", "#EE3A45");

        /// <summary>Of the time chip.</summary>
        public SKColor Night => race.Pick("#0E0C48", "#0E4E8C", "#7A2E1C", "#2E2A44");

        /// <summary>Text on the ground of the race's pages.</summary>
        public SKColor Ink => race.Pick("#3A2A7C", "#7A4A1E", "#7A3A1E", "#14603A");

        public SKColor SoftInk => race.Pick("#5A479C", "#8A5A28", "#9A5A34", "#14603A");

        /// <summary>Behind a rank without a medal.</summary>
        public SKColor RankDisc => race.Pick("#5B4AC8", "#8A5530", "#8A5530", "#2E2A44");

        public SKColor PlayerColor => race == RaceKind.Car ? Palette.Red : Palette.Orange;

        /// <param name="rival">Counts from 0.</param>
        public static SKColor RivalColor(int rival) => rivalColors[Math.Max(0, rival) % rivalColors.Length];

        /// <param name="score">Shown on the vehicle; null for a star.</param>
        public VehicleArt Vehicle(RacerLook racer, int? score = null) => race switch
        {
            RaceKind.Space => new RocketArt(racer, score),
            RaceKind.Island => new BoatArt(racer, score),
            RaceKind.Big => new RollingCoinArt(racer),
            _ => new RaceCarArt(racer, score),
        };

        public SKColor Pick(string space, string island, string big, string car) =>
            SKColor.Parse(race switch { RaceKind.Space => space, RaceKind.Island => island, RaceKind.Big => big, _ => car });
    }
}
