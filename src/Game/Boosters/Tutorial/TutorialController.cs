namespace Quenmarsh.Vellacor.Endless;

/// <summary>Leads a new player through the first moves. There is nothing to teach yet, so it stands at its end.</summary>
public sealed class TutorialController : Component
{
    public static TutorialController? Instance => The<TutorialController>();

    /// <summary>The step the player is at; it decides which taps count.</summary>
    public TutorialSection ActiveSection { get; set; } = new TutorialSectionComplete();

    public int GetTutorialVariant() => 1;

    public int GetTutorialShownCount() => 1;

    public bool IsTutorialCompleted => GetTutorialShownCount() > 0;

    /// <summary>The player has to open the sixth slot now.</summary>
    public bool IsOpenSlot6ForcedActive => ActiveSection is TutorialSectionComplete { ForceSlotOpen: true };

    /// <summary>Is the player at exactly one of these steps?</summary>
    public bool IsCurrentStateValid(params ReadOnlySpan<Type> sections) => sections.Contains(ActiveSection.GetType());
}
