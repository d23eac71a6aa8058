/*
 * Builds the board picture and the slots of a table, and restyles them. BuildLook creates the
 * board first, because FitBoard and SetLook both write to its art and fail without it.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class TableController
{
    const float BoardWidth = 1040;
    const float BoardHeight = 1271;
    const float BoardTop = 240;

    public SlotController slotController;

    WorldPicture board;

    public TableLook Look { get; private set; } = TableLook.Maple;

    /// <summary>The open slot for each number of coins, shared by all slots of the table.</summary>
    public SlotArt[] HollowArts { get; private set; } = [];

    public void SetLook(TableLook look)
    {
        Look = look;
        // The index is the coin count, from 0 for an empty slot to SlotPlan.Places, hence the one
        // extra entry.
        HollowArts = [.. Enumerable.Range(0, SlotPlan.Places + 1).Select(coins => new SlotArt(SlotLook.Open, coins) { Table = look })];
        board.Art = (BoardArt)board.Art! with { Table = look };
    }

    protected override void BuildLook()
    {
        board = WorldPicture.Add(Object, new BoardArt(BoardWidth, BoardHeight), name: "Board");
        board.Order = BoardOrder.Table;
        slotController = Object.Add<SlotController>();
        for (var i = 0; i < MostSlots; i++)
            slotController.SlotSystems.Add(SlotSystem.Add(Object, i % BoardPlan.Columns, i / BoardPlan.Columns));

        FitBoard(Rows);
        SetLook(Look);
    }

    /// <summary>The upper edge stays where it is.</summary>
    void FitBoard(int rows)
    {
        // Each row below Rows takes off one RowStep. At full height the centre lies at 240 + 1271
        // / 2 = 875.5.
        var height = BoardHeight - (Rows - rows) * BoardPlan.RowStep;
        board.Art = new BoardArt(BoardWidth, height) { Table = Look };
        board.Object.Transform.LocalPosition = Camera.Ground(Screen.Width / 2, BoardTop + height / 2);
    }
}
