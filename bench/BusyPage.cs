/*
 * Builds one crowded, fixed level page out of art pieces and labels. Build goes from the backdrop
 * through the head, the goals and the board to the buttons and boosters, and the Add methods nest
 * smaller pieces in the object that Put returns. Coordinates are relative to the parent's upper
 * left corner with y down: Put takes a piece's corner and Write a label's centre, and both end in
 * Place, which converts them for the transform.
 */
using System.Numerics;

namespace Bench;

/// <summary>The busiest page that the kit can build: a level with nearly every slot full.</summary>
static class BusyPage
{
    /// <summary>
    /// Three rows of five make 15 slots. The table below fills the first 11, so slots 11 to 14 are
    /// drawn closed.
    /// </summary>
    const int Columns = 5;

    /// <summary>The coins of each open slot, from the rear to the front.</summary>
    static readonly int[][] Slots =
    [
        [9, 9, 9, 12, 12, 3, 3], [5, 5, 5, 5, 14, 14, 14], [11, 11, 11, 11, 11, 7, 13, 13, 13], [2, 2, 15, 15, 15, 8, 8, 8, 8],
        [13, 13, 13, 13, 13, 13], [7, 7, 7, 7, 7, 7, 7, 7, 7, 7], [4, 4, 4, 10, 10, 6, 6, 6, 12], [15, 15, 9, 9, 5, 5],
        [1, 1, 1, 1, 11, 11, 11], [3, 3, 8, 8, 8, 14, 14, 14, 14], [6, 6, 6, 6, 2, 2],
    ];

    static readonly (Icon Icon, string Count)[] Boosters =
        [(Icon.Hammer, "3"), (Icon.Wand, "1"), (Icon.Magnet, "2"), (Icon.Bomb, "5"), (Icon.Hourglass, "4"), (Icon.Rainbow, "1")];

    public static void Build(Scene scene)
    {
        var page = Canvas.Add("Page").Object;
        Put(page, new BackdropArt(Screen.Width, Screen.Height), 0, 0);
        AddHead(page);
        AddGoals(page);

        Put(page, new BoardArt(1040, 1271), 20, 240);
        for (var slot = 0; slot < 3 * Columns; slot++)
            AddSlot(page, slot);

        AddButton(page, "DEAL", Palette.Green, 24);
        // Grows by 3% and shrinks again without end, so something on the page keeps moving.
        AddButton(page, "MERGE", Palette.Orange, 550).ScaleTo(1.03f, 1.2f).With(Ease.InOutSine).Forever(toAndFro: true);
        // Tiles are 152 wide and 176 apart, which leaves gaps of 24: the first starts at 24, the
        // sixth at 904.
        foreach (var (place, (icon, count)) in Boosters.Index())
            AddBooster(page, icon, count, 24 + 176 * place);
    }

    static void AddHead(SceneObject page)
    {
        var settings = Put(page, new ButtonArt(84, 84, Palette.Blue) { Radius = 28 }, 24, 22);
        Put(settings, new IconArt(Icon.Gear, 60, 0.25f), 12, 8);
        MakeTappable(settings);
        AddAmount(page, Icon.Heart, "5", 132, 190);
        AddAmount(page, Icon.Coin, "12,450", 758, 298);
        Write(page, "LEVEL 37", 540, 62, new("display", 58, SKColors.White) { Outline = Palette.OnBackdrop, OutlineWidth = 6, Depth = 5 });
    }

    /// <summary>
    /// The icon is 84 high on a pill of 70, so it starts at -7 and overhangs equally above and
    /// below. The amount sits 20 right of the middle to make room for it: at 115 in a pill of 190.
    /// </summary>
    static void AddAmount(SceneObject page, Icon icon, string amount, float x, float width)
    {
        var pill = Put(page, new PillArt(70, Palette.Pill), x, 29, width);
        Put(pill, new IconArt(icon, 84, 0.35f), -12, -7);
        Write(pill, amount, width / 2 + 20, 36, new("display", 35, SKColors.White) { Shadow = Palette.Shadow });
    }

    static void AddGoals(SceneObject page)
    {
        Put(page, new PillArt(44, Palette.Pill), 44, 152, 890);
        Put(page, new FillArt(44, Palette.Green), 49, 157, 470);
        // The coins show 11 to 15, centred at 88, 268, 448, 628 and 808; subtracting 35 turns a
        // centre into the corner that Put expects. The green bar ends at 519, past the third coin
        // and before the fourth, so it agrees with the three reached goals. Change them together.
        for (var goal = 0; goal < 5; goal++)
            Put(page, RingedCoinArt.Step(11 + goal, reached: goal < 3), 88 + 180 * goal - 35, 174 - 35);

        Put(page, RingedCoinArt.Goal(16), 984 - 61, 163 - 61);
    }

    /// <summary>
    /// A slot without an entry in the table gets no coins and therefore the closed look and a level
    /// label. Slot 12, for example, is in column 2 and row 2, at 451 and 1093, and reads "Lv 38".
    /// </summary>
    static void AddSlot(SceneObject page, int slot)
    {
        var coins = slot < Slots.Length ? Slots[slot] : [];
        var look = coins.Length > 0 ? SlotLook.Open : SlotLook.Closed;
        var at = Put(page, new SlotArt(look), 47 + 202 * (slot % Columns), 263 + 415 * (slot / Columns));
        if (look == SlotLook.Closed)
            Write(at, $"Lv {26 + slot}", SlotPlan.Width / 2, 248, new("display", 30, Palette.OnMaple));

        foreach (var (place, value) in coins.Index())
        {
            var coin = new StandingCoinArt(value, Front: place == coins.Length - 1);
            // Subtracting the coin's own face centre gives the corner that brings its face to the
            // planned point.
            var face = SlotPlan.FaceCentre(place);
            Put(at, coin, face.X - coin.FaceCentre.X, face.Y - coin.FaceCentre.Y);
        }
    }

    static SceneObject AddButton(SceneObject page, string text, SKColor color, float x)
    {
        var art = new ButtonArt(506, 132, color);
        var button = Put(page, art, x, 1552);
        Write(button, text, 253, art.FaceCentre, ButtonArt.Text(80, color));
        MakeTappable(button);
        return button;
    }

    static void AddBooster(SceneObject page, Icon icon, string count, float x)
    {
        var tile = Put(page, ButtonArt.Booster(152), x, 1716);
        Put(tile, new IconArt(icon, 100, 0.3f), 26, 20);
        // A badge of 44 at 110, 104 has its centre at 132, 126, where the count is written.
        var badge = new BadgeArt(44, Palette.Blue);
        Put(tile, badge, 110, 104);
        Write(tile, count, 132, 126, badge.Text);
        MakeTappable(tile);
    }

    static void MakeTappable(SceneObject button) =>
        button.Add<Button>(tapped => tapped.Clicked = () => button.Punch(0.08f, 0.25f));

    static void Write(SceneObject parent, string text, float x, float y, TextStyle style) =>
        Place(Label.Add(parent, text, style).Object, x, y);

    /// <summary>Adds a piece by its upper left corner, y down; pills come in any width.</summary>
    static SceneObject Put(SceneObject parent, Art art, float x, float y, float? width = null)
    {
        var at = Picture.Add(parent, art).Object;
        // The width must be set before Place is called, as the centre is derived from it. A pill
        // of 890 at x 44 gets its centre at 489.
        at.Transform.Width = width ?? art.Size.Width;
        Place(at, x + at.Transform.Width / 2, y + art.Size.Height / 2);
        return at;
    }

    /// <summary>
    /// The anchor is the parent's upper left corner, but the transform's y points up, hence the
    /// minus.
    /// </summary>
    static void Place(SceneObject at, float x, float y)
    {
        at.Transform.SetAnchor(0, 1);
        at.Transform.AnchoredPosition = new Vector2(x, -y);
    }
}
