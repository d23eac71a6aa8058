/*
 * Lays out a fixed picture of the game table from art pieces, with no game logic behind it. Build
 * puts the backdrop and board down first, then fifteen slots, two buttons and a row of booster
 * tiles. AddSlot fills each slot with its coins. Everything passes through Put, which turns
 * coordinates measured from the upper left corner into anchored positions.
 */
namespace Quenmarsh.Vellacor;

/// <summary>A board full of coins out of the kit, until the first real scene takes its place.</summary>
public static class DemoScene
{
    const int Columns = 5;

    /// <summary>The coins of each open slot, from the rear to the front.</summary>
    static readonly int[][] Slots =
    [
        [9, 9, 9, 12, 12, 3, 3], [5, 5, 5, 5, 14, 14, 14], [11, 11, 11, 11, 11, 7, 13, 13, 13], [2, 2, 15, 15, 15, 8, 8, 8, 8],
        [13, 13, 13, 13, 13, 13], [7, 7, 7, 7, 7, 7, 7, 7, 7, 7], [4, 4, 4, 10, 10, 6, 6, 6, 12], [15, 15, 9, 9, 5, 5],
        [1, 1, 1, 1, 11, 11, 11], [3, 3, 8, 8, 8, 14, 14, 14, 14], [6, 6, 6, 6, 2, 2],
    ];

    public static void Build(Scene scene)
    {
        var page = Canvas.Add("Page").Object;
        Put(page, new BackdropArt(Screen.Width, Screen.Height), 0, 0);
        Put(page, new BoardArt(1040, 1271), 20, 240);
        for (var slot = 0; slot < 3 * Columns; slot++)
            AddSlot(page, slot);

        Put(page, new ButtonArt(506, 132, Palette.Green), 24, 1552);
        Put(page, new ButtonArt(506, 132, Palette.Orange), 550, 1552);
        Icon[] boosters = [Icon.Hammer, Icon.Wand, Icon.Magnet, Icon.Bomb, Icon.Hourglass, Icon.Lock];
        foreach (var (place, icon) in boosters.Index())
        {
            var tile = Put(page, ButtonArt.Booster(152), 24 + 176 * place, 1716);
            Put(tile.Object, new IconArt(icon, 100, 0.3f), 26, 20);
        }
    }

    static void AddSlot(SceneObject page, int slot)
    {
        // The board has 15 places but Slots describes 11, so slots 11 to 14 get an empty list,
        // look closed and hold no coins.
        var coins = slot < Slots.Length ? Slots[slot] : [];
        var look = coins.Length > 0 ? SlotLook.Open : SlotLook.Closed;
        // Slots run row by row: slot 7 is column 2 of row 1, so it lands at x = 47 + 404 = 451 and
        // y = 263 + 415 = 678.
        var at = Put(page, new SlotArt(look), 47 + 202 * (slot % Columns), 263 + 415 * (slot / Columns)).Object;
        foreach (var (place, value) in coins.Index())
        {
            var coin = new StandingCoinArt(value, Front: place == coins.Length - 1);
            var face = SlotPlan.FaceCentre(place);
            // Put expects a corner, so the coin's own face centre is subtracted to bring its face
            // onto the planned point.
            Put(at, coin, face.X - coin.FaceCentre.X, face.Y - coin.FaceCentre.Y);
        }
    }

    /// <summary>Adds a piece by its upper left corner, y down.</summary>
    static Picture Put(SceneObject parent, Art art, float x, float y)
    {
        var picture = Picture.Add(parent, art);
        var place = picture.Object.Transform;
        // Anchor and pivot both sit at the parent's upper left corner, where y grows upwards;
        // hence the minus sign below.
        place.SetAnchor(0, 1);
        place.Pivot = new Vector2(0, 1);
        place.AnchoredPosition = new Vector2(x, -y);
        return picture;
    }
}
