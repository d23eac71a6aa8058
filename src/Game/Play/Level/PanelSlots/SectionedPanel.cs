namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// A panel that leads the player from section to section on one sheet, in a fixed order and past those that have nothing to say now.
/// Its look adds them: <c>AddSection&lt;FailedSection&gt;();</c>
/// </summary>
public abstract class SectionedPanel : QueuedPanel
{
    /// <summary>In their order. A section can stand in it twice, to be led back to.</summary>
    protected List<PanelSection> Sections { get; } = [];

    public PanelSection? CurrentSection { get; private set; }

    /// <summary>True if an event warning was shown since the panel opened.</summary>
    public bool HasShownLiveOpsPanel { get; private set; }

    /// <summary>Leaves the section that is shown, for the next one that has something to say. Without such a one it stays.</summary>
    public void GoOn()
    {
        if (CurrentSection is not { } left)
            return;

        left.Execute();
        if (Object.IsActive && Sections.Skip(Sections.IndexOf(left) + 1).FirstOrDefault(static section => section.CanShow) is { } next)
            Show(next);
    }

    protected virtual void Show(PanelSection section)
    {
        CurrentSection = section;
        HasShownLiveOpsPanel |= section.IsOfLiveEvent;
        section.BeforeShow();
        (Popup!.Title.Text, Popup.Ribbon.RibbonColor) = (section.Title, section.Color);
        Popup.TurnTo(section.Object);
    }

    /// <summary>Gives the sheet one more page, after those it has.</summary>
    protected T AddSection<T>() where T : PanelSection, new()
    {
        var section = Popup!.AddPage().Add<T>();
        Sections.Add(section);
        return section;
    }

    /// <summary>Adds a page for a feature's warning and returns it, for the panel's buttons.</summary>
    /// <param name="before">The section that follows the warning.</param>
    private protected SceneObject AddWarning(WarningPage page, PanelSection before)
    {
        var warning = Popup!.AddPage().Add<WarningSection>();
        warning.Fill(page);
        Sections.Insert(Sections.IndexOf(before), warning);
        return warning;
    }

    /// <summary>Always starts at the first applicable section.</summary>
    protected override void WhenActive()
    {
        HasShownLiveOpsPanel = false;
        Show(Sections.First(static section => section.CanShow));
        base.WhenActive();
    }
}
