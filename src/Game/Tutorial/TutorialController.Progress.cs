namespace Quenmarsh.Vellacor.Endless;

/// <summary>Which of the two tutorials the player gets, how far he is in it, and how both are kept.</summary>
partial class TutorialController
{
    int variant;
    bool needsSave;

    /// <summary>New players know the game already. For tools and tests that want to play at once.</summary>
    [field: KeepOnRestart]
    public static bool IsLeftOut { get; set; }

    /// <summary>The player was in the middle of the other tutorial: this one begins with its end.</summary>
    bool completesAfterVariantChange;

    /// <summary>The save names the new variant only once the board fits it.</summary>
    bool restoresRentSlot;

    /// <summary>1 leads through every single move, 2 soon lets the player try for himself.</summary>
    public int GetTutorialVariant()
    {
        if (variant < 1)
            variant = Save is { TutorialVariant: > 0 } save ? save.TutorialVariant : ConfiguredVariant;

        GlobalVariables.IsTutorialVariant2 = variant > 1;
        return variant;
    }

    /// <summary>The tutorial that soon lets the player try for himself.</summary>
    public bool IsNewer => GetTutorialVariant() >= 2;

    /// <summary>The saved step, made to fit the list.</summary>
    public int GetTutorialStateNumber()
    {
        EnsureTutorialDataMigrated();
        if (completesAfterVariantChange)
            return LastIndex;

        var stage = IsTutorialCompleted ? LastIndex : Math.Clamp(Save!.TutorialStage, 0, LastIndex);
        Keep(ref Save!.TutorialStage, stage);
        return stage;
    }

    public void SetTutorialShownCount(int count)
    {
        Keep(ref Save!.TutorialShownCount, count);
        SaveTutorialDataIfNeeded(completesAfterVariantChange || restoresRentSlot);
    }

    static int ConfiguredVariant => GlobalVariables.RemoteConfigRecord is { TutorialVariant: > 1 } ? 2 : 1;

    void SetTutorialState(int stage)
    {
        activeSectionIndex = Math.Clamp(stage, 0, LastIndex);
        Keep(ref Save!.TutorialStage, activeSectionIndex);
    }

    void Keep(ref int saved, int value)
    {
        needsSave |= saved != value;
        saved = value;
    }

    /// <summary>Older releases kept both numbers in the preferences. Where these are lost, the level tells who knows the game.</summary>
    void EnsureTutorialDataMigrated()
    {
        if (Save is not { TutorialDataMigratedFromPreferences: false } save)
            return;

        save.TutorialStage = Preferences.GetInt("TutorialStage", save.TutorialStage);
        var knowsGame = IsLeftOut || GetSetPlayerDataValues.GetCheckPointRealStage() > 1;
        save.TutorialShownCount = Preferences.GetInt("TutorialShownCount", Math.Max(save.TutorialShownCount, knowsGame ? 1 : 0));
        save.TutorialDataMigratedFromPreferences = true;
        needsSave = true;
    }

    /// <summary>Players keep the tutorial that they began with, unless the configuration insists on another.</summary>
    void ResolveVariant()
    {
        EnsureTutorialDataMigrated();
        variant = ConfiguredVariant;
        if (Save is { } save)
        {
            needsSave |= save.SynchronizeTutorialVariant();
            if (save is { TutorialShownCount: < 1, TutorialVariant: < 1, TutorialStage: >= 1 })
                Record(1);

            var recorded = save.TutorialVariant;
            var isChanged = GlobalVariables.RemoteConfigRecord is { IsTutorialVariantAuthoritative: true } && Math.Clamp(recorded, 1, 2) != variant;
            if (recorded < 1)
                Record(variant);
            else if (!isChanged)
                variant = recorded;

            restoresRentSlot = recorded >= 1 && isChanged;
            completesAfterVariantChange = restoresRentSlot && save.TutorialShownCount < 1;
        }
    }

    void Record(int value)
    {
        Save!.SetTutorialVariant(value);
        needsSave = true;
    }

    /// <summary>Stays undone, to be tried again with the next level, while the table isn't as it should be.</summary>
    void CompleteAfterVariantChange()
    {
        activeSectionIndex = LastIndex;
        StartTutorial();
        if (!TryCommitVariant())
            return;

        SetTutorialState(LastIndex);
        SaveTutorialDataIfNeeded(isUrgent: true);
        completesAfterVariantChange = false;
        ActiveSection.RaiseTutorialStateChangeEvent();
    }

    bool TryCommitVariant()
    {
        if (!restoresRentSlot)
            return true;

        if (ActiveSection is not TutorialSectionComplete end || !end.TryReconcileRentSlot(showTutorial: false))
            return false;

        Record(variant);
        restoresRentSlot = false;
        return true;
    }

    void SaveTutorialDataIfNeeded(bool isUrgent)
    {
        if (!needsSave || GlobalVariables.CurrentLevelData is null || SaveLoadController.Instance is not { } saves || !SaveLoadController.IsGameDataReady)
            return;

        if (isUrgent)
            saves.SaveGameData();
        else
            saves.RequestGameDataSave();

        needsSave = false;
    }
}
