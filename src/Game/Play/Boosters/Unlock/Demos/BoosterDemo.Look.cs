/*
 * Draws the mock board of a booster demo and turns a slot and a place into a position on it.
 * BuildLook adds the background and three slots, lets the subclass add its coins in BuildBoard,
 * and puts the hand on top. AddCoins records each group's starting position in groups, from which
 * ResetPose restores it before a round.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class BoosterDemo
{
    protected const float TileSide = 140;

    const float Width = 812;
    const float Height = 443;
    const float SlotStep = SlotPlan.Width + 22;
    const int SlotCount = 3;

    readonly List<(SceneObject Group, Vector2 Start)> groups = [];

    protected SceneObject Hand { get; private set; }

    /// <summary>Holds the coin groups; later children cover earlier ones.</summary>
    protected SceneObject Coins { get; private set; }

    protected static Vector2 HandRest => new(Width / 2 - 70, -Height / 2 + 50);

    /// <summary>Makes room for the booster's tile beside the slots.</summary>
    protected virtual bool HasTile => false;

    protected virtual Art HandArt => new IconArt(Icon.PointingFinger, 150);

    static Vector2 Press => new(-8, 18);

    /// <summary>From the finger's tip to the middle of its picture.</summary>
    static Vector2 FingerOffset => new(22, -78);

    /// <summary>
    /// 22 in from the right edge: 812 / 2 - 22 - 140 / 2 = 314.
    /// </summary>
    static Vector2 TilePlace => new(Width / 2 - 22 - TileSide / 2, 0);

    static Vector2 HandAtTile => TilePlace + FingerOffset;

    protected sealed override void BuildLook()
    {
        Object.Transform.Size = new Vector2(Width, Height);
        Kit.Picture(Object, new BoardArt(Width, Height));
        for (var slot = 0; slot < SlotCount; slot++)
            AddOverSlot(Object, new SlotArt(SlotLook.Open), slot);

        // Added after the slots and before the hand, so that coins cover the slots and the hand
        // covers the coins.
        Coins = Object.AddChild("Coins");
        BuildBoard();
        Hand = Kit.Picture(Object, HandArt).Object;
        // Must come last, because it needs the hand and whatever BuildBoard has created.
        ResetPose();
    }

    /// <summary>
    /// Runs when Coins exists but Hand doesn't, so an override must not use Hand.
    /// </summary>
    protected abstract void BuildBoard();

    /// <summary>A coin's place, seen from the middle of the board, y up.</summary>
    protected Vector2 PlaceOf(int slot, float place) =>
        new(SlotX(slot), SlotPlan.Height / 2 - SlotPlan.FaceCentre(0).Y - place * SlotPlan.Step);

    protected void AddOverSlot(SceneObject parent, Art art, int slot) =>
        Kit.Picture(parent, art).Object.Transform.AnchoredPosition = new Vector2(SlotX(slot), 0);

    protected SceneObject AddCoins(int value, int count, int slot, int place)
    {
        var group = Coins.AddChild($"Coins {value}");
        for (var i = 0; i < count; i++)
        {
            var art = new StandingCoinArt(value, Front: i == count - 1);
            // Each coin lies one step below the one before, the same step that PlaceOf uses, so
            // three coins at place 2 fill places 2 to 4.
            Kit.Picture(group, art).Object.Transform.AnchoredPosition = new Vector2(0, art.FaceCentre.Y - art.Size.Height / 2 - i * SlotPlan.Step);
        }

        groups.Add((group, PlaceOf(slot, place)));
        return group;
    }

    /// <summary>A picture of the booster's tile; it takes no taps.</summary>
    protected SceneObject AddTile(Sign icon)
    {
        var tile = Kit.Picture(Object, ButtonArt.Booster(TileSide)).Object;
        tile.Transform.AnchoredPosition = TilePlace;
        Kit.Picture(tile, icon.At(0.66f * TileSide, Palette.Cream)).Object.Transform.AnchoredPosition = new Vector2(0, 6);
        return tile;
    }

    /// <summary>
    /// Slot 1 is the middle one, with slots 0 and 2 a step to either side; a tile shifts them all
    /// 92 to the left.
    /// </summary>
    float SlotX(int slot) => (slot - 1) * SlotStep - (HasTile ? 92 : 0);

    Vector2 HandAt(int slot, int place) => PlaceOf(slot, place) + FingerOffset;
}
