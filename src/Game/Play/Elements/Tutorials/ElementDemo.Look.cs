/*
 * Builds the demo's board, layers, button and hand, and converts between its two coordinate
 * systems. Layout points are counted from the upper left corner with y growing downwards, while
 * the hand and coins are moved by anchored positions counted from the middle with y growing
 * upwards. Anchored makes that change, and HandAt and CoinAt build on it.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class ElementDemo
{
    const float BoardWidth = 680;
    const float Margin = 34;
    const float BoardHeight = SlotPlan.Height + 2 * Margin;
    const float HeightBelowBoard = 30;
    const float HeightWithButton = 140;

    /// <summary>From the middle of the hand's picture to its fingertip.</summary>
    static readonly Vector2 fingertip = new(-24, -58);
    static readonly Vector2 handRest = new(BoardWidth - 70, BoardHeight - 70);
    /// <summary>
    /// The button is 88 high, so it covers 40 to 128 below the board, inside the 140 reserved for
    /// it.
    /// </summary>
    static readonly Vector2 mergeButtonMiddle = new(BoardWidth / 2, BoardHeight + 84);

    SceneObject coins;
    SceneObject covers;
    CandyButton mergeButton;
    Picture hand;

    /// <summary>Set before the look is built.</summary>
    public bool HasMergeButton { get; set; }

    /// <summary>
    /// Anchored also uses this height, so changing HasMergeButton after the look is built would
    /// shift every later hand and coin position.
    /// </summary>
    float StageHeight => BoardHeight + (HasMergeButton ? HeightWithButton : HeightBelowBoard);

    protected override void BuildLook()
    {
        Object.Transform.Size = new Vector2(BoardWidth, StageHeight);
        Object.Add<Group>(static group => group.CatchesTouches = false);
        Kit.Picture(Object, new BoardArt(BoardWidth, BoardHeight)).At(0, 0);
        for (var slot = 0; slot < stacks.Length; slot++)
            Kit.Picture(Object, new SlotArt(SlotLook.Open)).At(SlotLeft(slot), Margin);

        // Covers are added after the coins to lie over them, and the hand comes last to stay above
        // everything.
        coins = AddLayer("Coins");
        covers = AddLayer("Covers");
        mergeButton = Kit.Button(Object, Texts.Get("Gameplay_Merge"), Palette.Orange, width: 280, height: 88);
        mergeButton.CentredAt(mergeButtonMiddle.X, mergeButtonMiddle.Y).Object.SetActive(HasMergeButton);
        hand = Kit.Picture(Object, new IconArt(Icon.PointingFinger, 140));
    }

    /// <summary>
    /// Slot 1 is centred on the board; slots 0 and 2 lie one column step to its left and right.
    /// </summary>
    static float SlotLeft(int slot) => (BoardWidth - SlotPlan.Width) / 2 + (slot - 1) * BoardPlan.ColumnStep;

    static Vector2 SlotMiddle(int slot) => new(SlotLeft(slot) + SlotPlan.Width / 2, Margin + SlotPlan.Height * 0.62f);

    /// <summary>Turns a point counted from the upper left corner into an anchored position.</summary>
    Vector2 Anchored(Vector2 point) => new(point.X - BoardWidth / 2, StageHeight / 2 - point.Y);

    /// <summary>
    /// Places the picture so that its fingertip, not its middle, touches the point.
    /// </summary>
    Vector2 HandAt(Vector2 point) => Anchored(point - fingertip);

    Vector2 CoinAt(int slot, int place) =>
        Anchored(new(SlotMiddle(slot).X, Margin + SlotPlan.FaceCentre(place).Y - CoinHull.Edge / 2));

    SceneObject AddLayer(string name)
    {
        var layer = Object.AddChild(name);
        layer.Transform.Fill();
        return layer;
    }
}
