using Newtonsoft.Json;
using Quenmarsh.Vellacor.Endless;
using static Quenmarsh.AncientAdventure.AncientAdventureCatalogMigration;

namespace Quenmarsh.AncientAdventure;

/// <summary>Keeps the player's adventure in the preferences, and decides whether it may go on under the served table.</summary>
[Order(ExecutionOrder.Buses + 1)]
public sealed partial class AncientAdventureSaveManager : Component
{
    public const string SaveKey = "ancient_adventure_save_data";

    /// <summary>The stored text, until the record was checked against the served table for the first time.</summary>
    string? loadedSourceJson;

    bool isWriteDeferred;

    public static AncientAdventureSaveManager? Instance => The<AncientAdventureSaveManager>();

    public AncientAdventureSaveData CurrentData { get; private set; } = new();

    /// <summary>False while the day is held for an unpaid reward, and while the record can't be written. The event is off then.</summary>
    public bool CanUseCatalog => !string.IsNullOrWhiteSpace(CurrentData.CatalogLayoutJson) && !CurrentData.CatalogRequiresReview && !isWriteDeferred;

    /// <summary>Writes the record after a change. It stays in memory if that fails, and goes out with the next flush.</summary>
    public void SaveData()
    {
        Preferences.SetText(SaveKey, Json.Write(CurrentData));
        if (!Preferences.Flush())
            Log.Warning("The adventure will be written with the next save");
    }

    /// <summary>Replaces the record on the disk and in memory, or neither.</summary>
    public bool TryReplaceData(AncientAdventureSaveData next)
    {
        var previous = Preferences.GetText(SaveKey, fallback: null);
        var text = Json.Write(next);
        if (text != previous)
        {
            Preferences.SetText(SaveKey, text);
            if (!Preferences.Flush())
            {
                if (previous is null)
                    Preferences.Delete(SaveKey);
                else
                    Preferences.SetText(SaveKey, previous);

                return DeferCatalog("the preferences can't be written");
            }
        }

        (CurrentData, isWriteDeferred) = (next, false);
        return true;
    }

    /// <summary>Brings the record in line with the served table.</summary>
    public bool TryReconcileCatalog(AncientAdventureSetup setup)
    {
        try
        {
            if (!TryReplaceData(Reconcile(CurrentData, loadedSourceJson, setup.ToLayout(), setup.StageCount)))
                return false;

            loadedSourceJson = null;
            return true;
        }
        catch (Exception error) when (error is InvalidDataException or JsonException)
        {
            return DeferCatalog(error.Message);
        }
    }

    /// <summary>The record in line with a table.</summary>
    /// <param name="sourceJson">The stored text, if the record was never checked against a table.</param>
    /// <exception cref="InvalidDataException">The record or the table is incomplete.</exception>
    public static AncientAdventureSaveData Reconcile(AncientAdventureSaveData data, string? sourceJson, string layout, int stages)
    {
        var bound = BindLocalDevelopmentCatalog(data, sourceJson, layout, stages);

        // An unpaid day stays open until it is paid, unless the table changed under it.
        var staysOpen = !bound.CatalogRequiresReview && HasUnsettledReward(bound) && SameRewards(bound.CatalogLayoutJson, layout);
        return AncientAdventureCatalogMigration.Reconcile(bound, layout, stages, staysOpen ? bound.LastEventDay : AncientAdventureDayWindow.CurrentWindowDayKey);
    }

    /// <summary>For developers: forgets everything.</summary>
    public void ClearSaveData()
    {
        (CurrentData, loadedSourceJson, isWriteDeferred) = (new(), null, false);
        runs.Clear();
        SaveData();
    }

    protected override void WhenCreated()
    {
        loadedSourceJson = Preferences.GetText(SaveKey, fallback: null);
        try
        {
            CurrentData = loadedSourceJson is null ? new() : Json.Read<AncientAdventureSaveData>(loadedSourceJson) ?? throw new InvalidDataException("It is empty.");
            CurrentData.CatalogMigrationHistory ??= [];
            CorrectStage(CurrentData);
            SettleFinishedMatch();
        }
        catch (Exception error) when (error is InvalidDataException or JsonException or OverflowException)
        {
            Log.Warning($"The stored '{SaveKey}' is damaged and was moved to '{SaveKey}_Damaged': {error.Message}");
            Preferences.SetText($"{SaveKey}_Damaged", loadedSourceJson);
            Preferences.Delete(SaveKey);
            (CurrentData, loadedSourceJson) = (new(), null);
        }
    }

    /// <summary>Brings a damaged stage number back to one that exists. If that one is paid, the day is over, or it would be paid again.</summary>
    static void CorrectStage(AncientAdventureSaveData data)
    {
        if (data.StageRewardsClaimed is not { Count: > 0 and var stages } claimed || (data.CurrentStageIndex >= 0 && data.CurrentStageIndex < stages))
            return;

        data.CurrentStageIndex = Math.Clamp(data.CurrentStageIndex, 0, stages - 1);
        if (!claimed[data.CurrentStageIndex])
            return;

        (data.IsEventCompleted, data.HasPendingReward, data.PendingRewardAmount, data.CurrentStreakCount) = (true, false, 0, 0);
        (data.MiniGameTiles, data.MiniGameRevealed) = (null, null);
    }

    /// <summary>The game ended between the third tile and the note of its reward.</summary>
    void SettleFinishedMatch()
    {
        var data = CurrentData;
        if (data.HasPendingReward || data.CatalogRequiresReview || string.IsNullOrWhiteSpace(data.CatalogLayoutJson) || GetCompletedMatch(data) is not { } match)
            return;

        var table = Json.Read<AncientAdventureSetup>(data.CatalogLayoutJson) ?? throw new InvalidDataException("Its table is empty.");
        data.SetPendingReward(match, table.GetReward(data.CurrentStageIndex, match));
        SaveData();
    }

    bool DeferCatalog(string reason)
    {
        isWriteDeferred = true;
        CustomLogger.Log($"[AncientAdventure] Catalog transition deferred: {reason}", CustomLogger.Color.Yellow);
        return false;
    }
}
