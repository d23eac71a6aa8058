/*
 * Opens a popup that explains the adventure in four round windows, and paints the pictures for it.
 * Show pairs each AdventureRule with its text and hands the popup one window art per rule, plus a
 * darkened lagoon as the backdrop. Each window paints a shared sky with rays in PaintPlace and its
 * own scene in PaintHero, chosen by the rule. Paint order decides what covers what throughout, as
 * nothing here sorts by depth.
 */
using Quenmarsh.Vellacor.Endless;
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

/// <summary>How the adventure works, behind the "i" of its page.</summary>
public static class AncientAdventureRules
{
    public static void Show()
    {
        var me = ProfileUserDataVariableService.Animal;
        // Without a popup instance the call does nothing, and the arguments aren't built either.
        InfoPopup.Instance?.Show(
            Texts.Get("LiveOps_HowItWorks"), Temple.Jungle,
            [
                new(new AdventureWindowArt(AdventureRule.Hop, me), Texts.Get("AncientAdventure_RuleHop")),
                new(new AdventureWindowArt(AdventureRule.Fall, me), Texts.Get("AncientAdventure_RuleFall")),
                new(new AdventureWindowArt(AdventureRule.Gate, me), Texts.Get("AncientAdventure_RuleGate")),
                new(new AdventureWindowArt(AdventureRule.Tiles, me), Texts.Get("AncientAdventure_RuleTiles")),
            ],
            backdrop: new LagoonBackdropArt());
    }
}

public enum AdventureRule { Hop, Fall, Gate, Tiles }

/// <summary>One rule in a round window.</summary>
/// <param name="Animal">The icon file of the player's avatar.</param>
public sealed record AdventureWindowArt(AdventureRule Rule, string Animal) : RoundWindowArt(Temple.Jungle.Light(0.1f))
{
    const float PortraitLength = 178;

    protected override void PaintPlace(SKCanvas canvas)
    {
        // The disc reaches 4 past the glass radius, so its edge doesn't coincide with that of the
        // glass.
        canvas.Fill(Shape.Disc(0, 0, GlassRadius + 4), Brush.Down(SKColor.Parse("#7ADFCB"), SKColor.Parse("#FFF3B8"), SKColor.Parse("#8FF4E4"), SKColor.Parse("#1488B4")));
        canvas.DrawCentred(new RaysArt(220, SKColor.Parse("#FFFBD8"), 0.6f, 12), 0, -10);
    }

    protected override void PaintHero(SKCanvas canvas)
    {
        // Tiles has no case of its own: it, and any rule added later without a case, ends in the
        // default.
        switch (Rule)
        {
            case AdventureRule.Hop:
                LyingCoins.Paint(canvas, 0, 116, 112, 34, [10, 18], 0.32f, CoinPattern.Blocks);
                canvas.DrawCentred(new PortraitArt(Animal, Palette.Orange, PortraitLength), 0, -36);
                break;
            case AdventureRule.Fall:
                const float Scale = 0.86f;
                // The back of the splash, the portrait and then its front: this order makes the
                // player look sunk into the water.
                PaintSplash(canvas, isFront: false, Scale);
                canvas.DrawTurned(new PortraitArt(Animal, Palette.Orange, 150), 0, 0, -9);
                PaintSplash(canvas, isFront: true, Scale);
                break;
            case AdventureRule.Gate:
                var guardian = new GuardianArt(0.92f);
                // Subtracting the scaled face position puts the guardian's face, not its corner,
                // at (0, 30).
                canvas.Draw(guardian, -GuardianArt.Face.X * guardian.Scale, 30 - GuardianArt.Face.Y * guardian.Scale);
                break;
            default:
                // The outer tiles come first, so that the larger middle one overlaps them.
                PaintTile(canvas, -104, 26, 0.74f, -10);
                PaintTile(canvas, 104, 26, 0.74f, 10);
                PaintTile(canvas, 0, -12, 0.98f, 0);
                canvas.DrawCentred(new CoinPileArt(150, 3), 0, 112);
                break;
        }
    }

    /// <summary>
    /// Both halves share this offset, which brings the splash's centre to (0, 44), so they fit
    /// together around the portrait.
    /// </summary>
    static void PaintSplash(SKCanvas canvas, bool isFront, float scale) =>
        canvas.Draw(new SplashArt(isFront, scale), -SplashArt.Centre.X * scale, 44 - SplashArt.Centre.Y * scale);

    static void PaintTile(SKCanvas canvas, float x, float y, float scale, float turn)
    {
        // The move, scale and turn end when place is disposed on return, so the next tile is
        // placed from the window's own origin again.
        using var place = canvas.Moved(x, y, scale, turn);
        canvas.DrawCentred(new TreasureTileArt(AncientAdventureTileTypes.Crown), 0, 0);
    }
}

/// <summary>The lagoon, darkened, behind the rules.</summary>
public sealed record LagoonBackdropArt : Art
{
    public override SKSize Size => new(Screen.Width, Screen.Height);

    public override void Paint(SKCanvas canvas)
    {
        canvas.Draw(new LagoonArt(), 0, 0);
        canvas.Draw(new LagoonTempleArt(), LagoonTempleArt.Left, LagoonTempleArt.Top);
        canvas.Draw(new LagoonWaterArt(), 0, LagoonWaterArt.Top);
        // The shade comes after the lagoon, temple and water but before the jungle frame, which
        // therefore keeps its full colours.
        canvas.Fill(Shape.Box(0, 0, Size.Width, Size.Height), Temple.Deep.Fade(0.35f));
        canvas.Draw(new JungleFrameArt(HasShore: false), 0, 0);
    }
}
