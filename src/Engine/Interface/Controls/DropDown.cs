/*
 * Holds the options and the chosen index, and opens the list on a click while the control is
 * interactable. Choosing a row closes the list and then sets Value, which updates the caption
 * before it calls Changed.
 */
namespace Engine;

/// <summary>Selects one of several options from a list that opens on a tap.</summary>
public partial class DropDown : Control, IPointerClick, IBackPressed
{
    int value;

    public IReadOnlyList<string> Options
    {
        get;
        set
        {
            // An open list would still show the old rows, so it is closed. The chosen index stays
            // and may now name another option, or none.
            field = value;
            Close();
            ShowValue();
        }
    } = [];

    /// <summary>Index of the chosen option.</summary>
    public int Value
    {
        get => value;
        set
        {
            if (this.value == value)
                return;

            SetSilently(value);
            Changed?.Invoke(value);
        }
    }

    public Action<int>? Changed { get; set; }

    public bool IsOpen => list is not null;

    /// <summary>Selects without calling <see cref="Changed"/>.</summary>
    public void SetSilently(int option)
    {
        value = option;
        ShowValue();
    }

    public virtual void PointerClick(PointerEvent pointer)
    {
        if (IsInteractable)
            Open();
    }

    public bool BackPressed()
    {
        // Read before Close, which resets it. The result is true only if there was a list to
        // close.
        var wasOpen = IsOpen;
        Close();
        return wasOpen;
    }

    protected override void WhenInactive()
    {
        Close();
        base.WhenInactive();
    }

    /// <summary>
    /// Closes first, so that a Changed handler already finds the list gone. Choosing the current
    /// option again only closes it.
    /// </summary>
    void Choose(int option)
    {
        Close();
        Value = option;
    }
}
