namespace Quenmarsh.Vellacor.Endless;

/// <summary>Chooses the tutorial variant and saves the player's progress in it.</summary>
partial class TutorialController
{
    int variant;
    bool needsSave;

    /// <summary>The variant changed mid-tutorial, so the new one skips to its last section.</summary>
    bool completesAfterVariantChange;

    /// <summary>The new variant is saved only after the rent slot has been adjusted to it.</summary>
    bool restoresRentSlot;

    /// <summary>Variant 1 guides every move; variant 2 soon lets the player play freely.</summary>
    public int GetTutorialVariant()
    {
        if (variant < 1)
            variant = Save is { TutorialVariant: > 0 } save ? save.TutorialVariant : ConfiguredVariant;

        GlobalVariables.IsTutorialVariant2 = variant > 1;
        return variant;
    }

    /// <summary>True for variant 2 and above.</summary>
    public bool IsNewer => GetTutorialVariant() >= 2;

    /// <summary>The saved step, clamped to the section list.</summary>
    public int GetTutorialStateNumber()
    {
        EnsureTutorialDataMigrated();
        if (completesAfterVariantChange)
            return LastIndex;

        var stage = IsTutorialCompleted ? LastIndex : Math.Clamp(Save!.TutorialStage, 0, LastIndex);
        SetSaved(ref Save!.TutorialStage, stage);
        return stage;
    }

    public void SetTutorialShownCount(int count)
    {
        SetSaved(ref Save!.TutorialShownCount, count);
        SaveTutorialDataIfNeeded(completesAfterVariantChange || restoresRentSlot);
    }

    static int ConfiguredVariant => GlobalVariables.RemoteConfigRecord is { TutorialVariant: > 1 } ? 2 : 1;

    void SetTutorialState(int stage)
    {
        activeSectionIndex = Math.Clamp(stage, 0, LastIndex);
        SetSaved(ref Save!.TutorialStage, activeSectionIndex);
    }

    void SetSaved(ref int saved, int value)
    {
        needsSave |= saved != value;
        saved = value;
    }

    /// <summary>Older releases kept both numbers in the preferences. Without them, players past level 1 count as taught.</summary>
    void EnsureTutorialDataMigrated()
    {
        if (Save is not { TutorialDataMigratedFromPreferences: false } save)
            return;

        save.TutorialStage = Preferences.GetInt("TutorialStage", save.TutorialStage);
        var isExperienced = GetSetPlayerDataValues.GetCheckPointRealStage() > 1;
        save.TutorialShownCount = Preferences.GetInt("TutorialShownCount", Math.Max(save.TutorialShownCount, isExperienced ? 1 : 0));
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
                RecordVariant(1);

            var recorded = save.TutorialVariant;
            var isChanged = GlobalVariables.RemoteConfigRecord is { IsTutorialVariantAuthoritative: true } && Math.Clamp(recorded, 1, 2) != variant;
            if (recorded < 1)
                RecordVariant(variant);
            else if (!isChanged)
                variant = recorded;

            restoresRentSlot = recorded >= 1 && isChanged;
            completesAfterVariantChange = restoresRentSlot && save.TutorialShownCount < 1;
        }
    }

    void RecordVariant(int value)
    {
        Save!.SetTutorialVariant(value);
        needsSave = true;
    }

    /// <summary>Retried with the next level if the rent slot can't be adjusted yet.</summary>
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

        RecordVariant(variant);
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
