/*
 * Builds the treasure room from back to front: the room and the guardian, the tablet with one row
 * per sign, the grid of tiles, the prompt, and the tutorial over them all. It fills the lists of
 * tiles and rows that the rest of the panel reads by index, so their order matters.
 */
using SkiaSharp;

namespace Quenmarsh.AncientAdventure;

partial class AncientAdventureMiniGamePanel
{
    const float TabletTop = 462;
    const float FirstTileY = 966;
    const float TileStepX = 246;
    const float TileStepY = 266;
    const int TilesInRow = 4;

    readonly List<AncientAdventureTile> tiles = [];
    readonly List<AncientAdventureRewardTrackerRow> rows = [];
    AncientAdventureTutorial tutorial;

    /// <summary>
    /// The first step waits for a revealed tile, on which the panel calls Advance.
    /// </summary>
    static TutorialStep[] tutorialSteps =>
    [
        new(SKRect.Create(40, 950, 1000, 800), Texts.Get("AncientAdventure_Tutorial_TapToReveal"), WaitsForAction: true),
        new(SKRect.Create(70, TabletTop, 940, 462), Texts.Get("AncientAdventure_Tutorial_FindIdenticalFormat", AncientAdventureMiniGame.MatchRequired)),
    ];

    protected override void BuildLook()
    {
        Object.Add<TouchArea>();
        Kit.Picture(Object, new TreasureRoomArt(176, 318, 1.25f)).At(0, 0);
        const float GuardianScale = 1.05f;
        Kit.Picture(Object, new GuardianArt(GuardianScale)).At(540 - GuardianArt.Face.X * GuardianScale, 280 - GuardianArt.Face.Y * GuardianScale);
        Kit.Picture(Object, new TreasureTabletArt()).At(70, TabletTop);
        foreach (var type in Enum.GetValues<AncientAdventureTileTypes>())
        {
            // Rows are looked up by the sign's number, so the enum's values must run from 0
            // without gaps. Value 2 lies at 462 + 84 + 240 = 786.
            var row = Object.AddChild("Row").At(98, TabletTop + 84 + 120 * (int)type, 884, 108);
            // The sign is set while the row is being added, because the row's own BuildLook takes
            // its colour and slots from it.
            rows.Add(row.Add<AncientAdventureRewardTrackerRow>(added => added.Type = type));
        }

        Kit.Ribbon(Object, Texts.Get("AncientAdventure_TreasureRoom"), Temple.Jungle, 560, 116).At(260, TabletTop - 56).Title.Case = LetterCase.Upper;
        for (var i = 0; i < AncientAdventureMiniGame.TileCount; i++)
        {
            // A for loop has one variable for all its rounds. Without this copy, each tile would
            // report the count after the last round.
            var index = i;
            // Fills rows of four: index 5 is column 1 of row 1, at x = 56 + 246 = 302 and y = 966
            // + 266 = 1232.
            var place = Object.AddChild("Tile").At(56 + TileStepX * (i % TilesInRow), FirstTileY + TileStepY * (i / TilesInRow), TreasureTileArt.Width, TreasureTileArt.Height);
            tiles.Add(place.Add<AncientAdventureTile>(tile => tile.Clicked = () => OnTileClicked(index)));
        }

        Kit.Picture(Object, new CoinPileArt(170, 3)).CentredAt(56, 1842).Object.Add<UnclippedContent>();
        Kit.Picture(Object, new CoinPileArt(180, 3)).CentredAt(1024, 1846).Object.Add<UnclippedContent>();
        var plate = Kit.Picture(Object, new GoldRimArt(780, 84)).At(150, 1790);
        var sentence = Kit.Number(plate, Texts.Get("AncientAdventure_TapTiles"), 44);
        sentence.At(390, 42, 720);
        tutorial = Object.AddChild("Tutorial").At(0, 0, Screen.Width, Screen.Height).Add<AncientAdventureTutorial>();
        tutorial.BehindPrompt = plate.Object;
    }
}
