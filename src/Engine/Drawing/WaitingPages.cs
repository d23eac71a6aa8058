namespace Engine;

/// <summary>Pages that stay invisible, with their tweens paused, until the window has their art. The rest of the screen keeps moving.</summary>
sealed class WaitingPages
{
    /// <summary>After this a page shows anyway, also if the window isn't drawn at all.</summary>
    const float SecondsAtMost = 2;

    readonly List<(SceneObject Page, float SecondsLeft)> pages = [];

    /// <summary>Set once a window has been drawn. Without one, nothing waits.</summary>
    public bool IsEnabled { get; set; }

    /// <summary>True until the next picture is drawn.</summary>
    public bool HasNewPage { get; set; }

    public bool Any => pages.Count > 0;

    public void Add(SceneObject page)
    {
        if (!IsEnabled || Holds(page))
            return;

        pages.Add((page, SecondsAtMost));
        HasNewPage = true;
    }

    /// <summary>True for a waiting page and everything in it.</summary>
    public bool Holds(SceneObject? part)
    {
        foreach (var (page, _) in pages)
        {
            if (part is not null && part.IsIn(page))
                return true;
        }

        return false;
    }

    public void Advance(float seconds)
    {
        for (var i = pages.Count - 1; i >= 0; i--)
        {
            var (page, secondsLeft) = pages[i];
            if (page.IsActive && secondsLeft > seconds)
                pages[i] = (page, secondsLeft - seconds);
            else
                pages.RemoveAt(i);
        }
    }

    public void ShowAll() => pages.Clear();
}
