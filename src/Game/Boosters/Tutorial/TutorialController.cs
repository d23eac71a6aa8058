namespace Quenmarsh.Vellacor.Endless;

/// <summary>Leads a new player through the first moves. There is nothing to teach yet, so it stands at its end.</summary>
public sealed class TutorialController : Component
{
    public static TutorialController? Instance => The<TutorialController>();

    /// <summary>The step the player is at; it decides which taps count.</summary>
    public TutorialSection ActiveSection { get; set; } = new TutorialSectionComplete();

    /// <summary>Which of the two tutorials leads the player.</summary>
    public int TutorialVariant { get; set; } = 1;

    /// <summary>How often it was played to its end.</summary>
    public int TutorialShownCount { get; set; } = 1;

    public int GetTutorialVariant() => TutorialVariant;

    public int GetTutorialShownCount() => TutorialShownCount;

    public bool IsTutorialCompleted => GetTutorialShownCount() > 0;

    /// <summary>The player has to open the sixth slot now.</summary>
    public bool IsOpenSlot6ForcedActive => ActiveSection is TutorialSectionComplete { ForceSlotOpen: true };

    /// <summary>Is the player at exactly one of these steps?</summary>
    public bool IsCurrentStateValid(params ReadOnlySpan<Type> sections) => sections.Contains(ActiveSection.GetType());
}
