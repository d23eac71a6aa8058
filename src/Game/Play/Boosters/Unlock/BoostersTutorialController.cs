/*
 * Maps a booster type to its unlock popup or its plain illustration, each looked up through The,
 * and gives null for a type that has none. HasIllustration answers from the type alone, without a
 * lookup.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>Hands out the booster popups.</summary>
public static class BoostersTutorialController
{
    public static FreeMoveTutorial? SelectedFreeMoveTutorial => The<FreeMoveTutorial>();

    public static HammerTutorial? SelectedHammerTutorial => The<HammerTutorial>();

    public static ShuffleTutorial? SelectedShuffleTutorial => The<ShuffleTutorial>();

    public static ReverseTutorial? SelectedReverseTutorial => The<ReverseTutorial>();

    /// <summary>Null for rent, which the tutorial's hand introduces.</summary>
    public static BoosterUnlockPopup? UnlockPopupOf(BoosterTypes type) => type switch
    {
        BoosterTypes.FREE_MOVE => SelectedFreeMoveTutorial,
        BoosterTypes.HAMMER => SelectedHammerTutorial,
        BoosterTypes.SHUFFLE => SelectedShuffleTutorial,
        BoosterTypes.REVERSE => SelectedReverseTutorial,
        BoosterTypes.UNDO => The<UndoTutorial>(),
        _ => null,
    };

    public static bool HasIllustration(BoosterTypes type) => type is not (BoosterTypes.RENT or BoosterTypes.UNDO);

    /// <summary>
    /// The types that end in null here must match the exclusions in HasIllustration. A new type
    /// added to neither would be reported as having an illustration while this returns null.
    /// </summary>
    public static BoosterTutorialBase? IllustrationOf(BoosterTypes type) => type switch
    {
        BoosterTypes.FREE_MOVE => The<FreeMovePopupTutorial>(),
        BoosterTypes.HAMMER => The<HammerPopupTutorial>(),
        BoosterTypes.SHUFFLE => The<ShuffleAnimation>(),
        BoosterTypes.REVERSE => The<ReversePopupTutorial>(),
        _ => null,
    };
}
