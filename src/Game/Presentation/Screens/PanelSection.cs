using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// One step of a <see cref="SectionedPanel"/>: a page of its sheet. What its look adds to its own object stands one below the other.
/// </summary>
public abstract class PanelSection : Component
{
    /// <summary>Stands on the ribbon.</summary>
    public abstract Phrase Title { get; }

    public virtual SKColor Color => Palette.Blue;

    /// <summary>Has it anything to say now?</summary>
    public virtual bool CanShow => true;

    /// <summary>It tells the player what he is about to lose in an event.</summary>
    public virtual bool IsOfLiveEvent => false;

    protected SectionedPanel Panel => Object.GetInParents<SectionedPanel>()!;

    /// <summary>The player is about to see it.</summary>
    public virtual void BeforeShow() { }

    /// <summary>The player goes on from here. It may close the panel.</summary>
    public virtual void Execute() { }
}
