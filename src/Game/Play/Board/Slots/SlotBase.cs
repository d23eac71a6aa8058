namespace Quenmarsh.Vellacor.Endless;

/// <summary>Base of the five kinds that a slot position can be: open, locked, inactive, for rent, completed.</summary>
public abstract class SlotBase : Component, ISlotSave, IClickSlot
{
    /// <summary>The position on the table.</summary>
    public int SlotIndex;

    public bool IsMergeable;
    public bool IsClickable = true;

    /// <summary>True while broken glass is about to reveal hidden coins here; the slot takes no taps or coins meanwhile.</summary>
    public bool AreHiddenCoinsConverting;

    /// <summary>Row on the table.</summary>
    public int y;

    /// <summary>Column on the table.</summary>
    public int x;

    /// <summary>Writes the slot into the level's values; the slot system sets it.</summary>
    public Action? OnSlotSaveAction;

    public abstract void OnSlotSave();

    public abstract void ClickOnSlot();

    /// <summary>Shows that the position has just become this kind.</summary>
    public virtual void PlayOpenSequence() { }

    public virtual bool GetIsClickable() => IsClickable;

    public virtual void SetIsClickable(bool value) => IsClickable = value;

    public virtual int GetClickedSlotIndex() => SlotIndex;

    public virtual bool GetAreHiddenCoinsConverting() => AreHiddenCoinsConverting;

    public (int Y, int X) GetGridIndex() => (y, x);

    public void SetSlotSystemIndex(int slotIndex) => SlotIndex = slotIndex;

    public SlotSystem? GetAttachedSlotSystem() => Object.GetInParents<SlotSystem>();
}
