namespace Quenmarsh.Vellacor.Endless;

/// <summary>A slot kind that takes taps.</summary>
public interface IClickSlot
{
    void ClickOnSlot();

    bool GetIsClickable();

    void SetIsClickable(bool value);

    /// <summary>Row and column.</summary>
    (int Y, int X) GetGridIndex();

    /// <summary>The slot's place on the table.</summary>
    int GetClickedSlotIndex();
}
