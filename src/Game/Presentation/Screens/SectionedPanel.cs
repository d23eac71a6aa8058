namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// A panel that shows a fixed sequence of sections on one sheet, skipping those that don't apply. Add them in <c>BuildLook</c>:
/// <c>AddSection&lt;FailedSection&gt;();</c>
/// </summary>
public abstract class SectionedPanel : QueuedPanel
{
    /// <summary>In display order. A section can be listed twice to return to it.</summary>
    protected List<PanelSection> Sections { get; } = [];

    public PanelSection? CurrentSection { get; private set; }

    /// <summary>True once a live-event warning has been shown since the panel opened.</summary>
    public bool HasShownLiveOpsPanel { get; private set; }

    /// <summary>Executes the current section and shows the next applicable one, if any.</summary>
    public void GoOn()
    {
        if (CurrentSection is not { } left)
            return;

        left.Execute();
        if (Object.IsActive && Sections.Skip(Sections.IndexOf(left) + 1).FirstOrDefault(static section => section.CanShow) is { } next)
            Show(next);
    }

    protected void Show(PanelSection section)
    {
        CurrentSection = section;
        HasShownLiveOpsPanel |= section.IsOfLiveEvent;
        section.BeforeShow();
        (Popup!.Title.Text, Popup.Ribbon.RibbonColor) = (section.Title, section.Color);
        Popup.TurnTo(section.Object);
    }

    /// <summary>Appends a section.</summary>
    protected T AddSection<T>() where T : PanelSection, new()
    {
        var section = Popup!.AddPage().Add<T>();
        Sections.Add(section);
        return section;
    }

    /// <summary>Always starts at the first applicable section.</summary>
    protected override void WhenActive()
    {
        HasShownLiveOpsPanel = false;
        Show(Sections.First(static section => section.CanShow));
        base.WhenActive();
    }
}
