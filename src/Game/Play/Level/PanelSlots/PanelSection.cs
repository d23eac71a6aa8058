using SkiaSharp;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>One page of a <see cref="SectionedPanel"/>. Its object is a vertical layout.</summary>
public abstract class PanelSection : Component
{
    public abstract Phrase Title { get; }

    public virtual SKColor Color => Palette.Blue;

    /// <summary>False skips the section.</summary>
    public virtual bool CanShow => true;

    /// <summary>True for a warning about losing progress in a live event.</summary>
    public virtual bool IsOfLiveEvent => false;

    protected SectionedPanel Panel => Object.GetInParents<SectionedPanel>()!;

    public virtual void BeforeShow() { }

    /// <summary>Called when the player continues from this section. It may close the panel.</summary>
    public virtual void Execute() { }
}
