using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The gold rush's record in memory and on the disk. Whoever changes <see cref="Data"/> saves it next. A save that fails loses nothing: the
/// next one carries the change too.
/// </summary>
public sealed class GoldRushRecord
{
    const double RetrySeconds = 1;

    Task? backgroundSave;
    bool isSaveOwed;
    double retryAt;
    long restoreVersion;
    bool isLegacy;

    /// <summary>Null until it is loaded, and for the whole run if it can't be used.</summary>
    public DrillOfferSaveData? Data { get; set; }

    /// <summary>False once a cloud restore has replaced the file, which what is in memory must not overwrite.</summary>
    public bool IsCurrent => CloudRestoreBoundary.CanUse(restoreVersion);

    public bool CanSave => IsCurrent && DrillOfferStore.Files is not null;

    /// <summary>Nothing waits for the disk.</summary>
    public bool IsWritten => backgroundSave is null && !isSaveOwed;

    /// <summary>Reads what is stored. False if that is damaged; it is then left as it is.</summary>
    public bool TryRead()
    {
        if (!TryFlush())
            return false;

        restoreVersion = CloudRestoreBoundary.Version;
        Data = Read();
        return Data is not null;
    }

    /// <summary>
    /// Writes the loaded record back, with what was repaired in it, now or once the disk takes it. If an old record can't become a file, this run
    /// goes on without it.
    /// </summary>
    public void FinishReading()
    {
        if (!isLegacy)
            Save();
        else if (!TryMigrateLegacy())
            Data = null;
    }

    /// <summary>Writes the record now, or again later if that fails.</summary>
    public void Save() => isSaveOwed = !TrySave();

    /// <summary>Writes the record now.</summary>
    public bool TrySave()
    {
        CompleteBackgroundSave(wait: true);
        if (!CanSave || Data is null)
            return false;

        try
        {
            DrillOfferStore.Files!.Save(Data, DrillOfferStore.FileName, DrillOfferStore.Validate);
            isSaveOwed = false;
            return true;
        }
        catch (Exception error)
        {
            CustomLogger.Log($"[DrillOffer] Save failed: {error.Message}", CustomLogger.Color.Red);
            return false;
        }
    }

    /// <summary>Writes the record while the game goes on.</summary>
    public void SaveInBackground()
    {
        isSaveOwed = true;
        Update();
    }

    /// <summary>Writes what isn't on the disk yet. False if that fails.</summary>
    public bool TryFlush()
    {
        CompleteBackgroundSave(wait: true);
        return !isSaveOwed || TrySave();
    }

    /// <summary>Called in each frame: ends a background save, and begins the next one.</summary>
    public void Update()
    {
        CompleteBackgroundSave(wait: false);
        if (backgroundSave is not null || !isSaveOwed || Time.Real < retryAt)
            return;

        isSaveOwed = false;
        if (!CanSave || Data is null)
            return;

        try
        {
            var write = DrillOfferStore.Files!.PrepareBackgroundSave(Data, DrillOfferStore.FileName, DrillOfferStore.Validate, DrillOfferStore.Validate);
            backgroundSave = Runtime.Current.Host.Work(write);
        }
        catch (Exception error)
        {
            RetryLater(error);
        }
    }

    void CompleteBackgroundSave(bool wait)
    {
        if (backgroundSave is not { } task || !(wait || task.IsCompleted))
            return;

        backgroundSave = null;
        try
        {
            task.GetAwaiter().GetResult();
        }
        catch (Exception error)
        {
            RetryLater(error);
        }
    }

    void RetryLater(Exception error)
    {
        isSaveOwed = true;
        retryAt = Time.Real + RetrySeconds;
        CustomLogger.Log($"[DrillOffer] Progress save will retry: {error.GetType().Name}", CustomLogger.Color.Red);
    }

    /// <summary>Older versions kept the record in the preferences, which win while they have one. Without any record, a new one begins.</summary>
    DrillOfferSaveData? Read()
    {
        isLegacy = false;
        var hadLegacy = Preferences.Has(DrillOfferStore.LegacyKey);
        if (hadLegacy)
        {
            try
            {
                var legacy = DrillOfferStore.ReadLegacy();
                isLegacy = true;
                return legacy;
            }
            catch (Exception error)
            {
                CustomLogger.Log($"Legacy Drill Offer save could not be read and was preserved. Error={error.Message}", CustomLogger.Color.Red);
            }
        }

        try
        {
            return DrillOfferStore.Files!.Recover(DrillOfferStore.FileName, DrillOfferStore.Validate);
        }
        catch (FileNotFoundException)
        {
            return hadLegacy ? null : new DrillOfferSaveData();
        }
        catch (Exception error)
        {
            CustomLogger.Log(
                $"Drill Offer save recovery failed. Existing save evidence was preserved. Error={error.Message}", CustomLogger.Color.Red);
            return null;
        }
    }

    /// <summary>The old record is deleted only once its file is written.</summary>
    bool TryMigrateLegacy()
    {
        try
        {
            DrillOfferStore.Files!.SaveRecovered(Data!, DrillOfferStore.FileName, DrillOfferStore.Validate);
        }
        catch (Exception error)
        {
            CustomLogger.Log(
                $"Legacy Drill Offer save could not be migrated and was preserved. Error={error.Message}", CustomLogger.Color.Red);
            return false;
        }

        Preferences.Delete(DrillOfferStore.LegacyKey);
        if (!Preferences.Flush())
            Log.Warning("The old gold rush record couldn't be deleted; the next flush will do it");

        return true;
    }
}
