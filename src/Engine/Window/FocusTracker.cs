namespace Engine;

/// <summary>
/// Normalises focus and pause events. Systems report minimising and focus loss in any order, or not at all; the game always gets: focus
/// lost, pause; resume, focus gained.
/// </summary>
sealed class FocusTracker(Action<bool> focus, Action<bool> pause)
{
    /// <summary>A gap this long between frames means that the machine was asleep.</summary>
    static readonly TimeSpan sleep = TimeSpan.FromSeconds(10);

    bool isFocused = true;
    bool knowsFocus;
    DateTime lastSeen = DateTime.MaxValue;

    public bool IsMinimised { get; private set; }

    public void FocusChanged(bool focused)
    {
        knowsFocus = true;
        if (focused && IsMinimised)
            Restored();

        TellFocus(focused);
    }

    public void Minimised()
    {
        if (IsMinimised)
            return;

        TellFocus(false);
        IsMinimised = true;
        pause(true);
    }

    public void Restored()
    {
        if (!IsMinimised)
            return;

        IsMinimised = false;
        pause(false);
        if (!knowsFocus)
            TellFocus(true);
    }

    /// <summary>Called every loop; a jump of the wall clock shows that the machine slept.</summary>
    public void See(DateTime utc)
    {
        if (utc - lastSeen > sleep && !IsMinimised)
        {
            pause(true);
            pause(false);
        }

        lastSeen = utc;
    }

    void TellFocus(bool focused)
    {
        if (isFocused == focused)
            return;

        isFocused = focused;
        focus(focused);
    }
}
