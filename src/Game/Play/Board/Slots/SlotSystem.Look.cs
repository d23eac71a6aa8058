/*
 * Builds the slot: places it on the table and gives it one child object per kind. Add sets column
 * and row in its callback because BuildLook reads them for the position and for the kinds' x and
 * y. All five kinds start hidden until ChangeSlotType shows one.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class SlotSystem
{
    public SlotOpened SlotOpened;
    public SlotLocked SlotLocked;
    public SlotInactive SlotInactive;
    public SlotRentable SlotRentable;
    public SlotCompleted SlotCompleted;

    int column;
    int row;

    /// <summary>A new slot on a table; row 0 is the rear one.</summary>
    public static SlotSystem Add(SceneObject table, int column, int row) =>
        table.AddChild($"Slot {row * BoardPlan.Columns + column + 1}").Add<SlotSystem>(slot => (slot.column, slot.row) = (column, row));

    protected override void BuildLook()
    {
        Object.Transform.LocalPosition = BoardPlan.Slot(column, row);
        SlotOpened = AddKind<SlotOpened>();
        SlotLocked = AddKind<SlotLocked>();
        SlotInactive = AddKind<SlotInactive>();
        SlotRentable = AddKind<SlotRentable>();
        SlotCompleted = AddKind<SlotCompleted>();
    }

    /// <summary>Presses find a kind in the layer of its name.</summary>
    T AddKind<T>() where T : SlotBase, new()
    {
        var name = typeof(T).Name;
        var at = Object.AddChild(name);
        at.Layer = name;
        var area = at.Add<Collider>(area => area.Size = BoardPlan.SlotArea);
        // The open, locked and rentable kinds take presses only while the input manager accepts
        // input; inactive and completed ones keep the collider's default.
        if (typeof(T) != typeof(SlotInactive) && typeof(T) != typeof(SlotCompleted))
            area.IsClickable = InputManager.AcceptsInput;

        at.SetActive(false);
        return at.Add<T>(kind => (kind.x, kind.y) = (column, row));
    }
}
