/*
 * Supplies the control group's values that are built in code, and its level tables as text.
 * ApplySetups overwrites the setups on a given record at each call, but builds the ad profile only
 * if the record isn't marked with ProfileSource yet. ReadLevelTables stands apart and touches no
 * record.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Quenmarsh.Collection;
using Quenmarsh.RollingOffer;
using Quenmarsh.Vellacor.Endless.Ads;
using Quenmarsh.Vellacor.Endless.LoginReward;
using Quenmarsh.Vellacor.Endless.Segmentation;
using Quenmarsh.Vellacor.Endless.WinStreak;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The parts of the control group's snapshot that its data file doesn't spell out, and its level tables.</summary>
static class LocalDeviceControlForceVariables
{
    const string ProfileSource = "local_device_control";

    public static void ApplySetups(RemoteConfigData record)
    {
        record.CollectionSetup = LoadCollectionRewardData.Load(new(isActive: true, CollectionSetup.DefaultUnlockLevel));
        record.LoginRewardSetupJSON = LoginRewardRemoteSetup.CreateBuiltInDefaultJson(prettyPrint: true, isActive: false);
        record.RollingOfferSetup = RollingOfferSetup.CreateProjectDefaults();
        record.WinStreakRewardsRemote = WinStreakRewardsRemoteData.FromJson(
            WinStreakRewardsRemoteData.CreateAfterCollectionDefault().ToJson(), record.WinStreakCollectionRewardVersion)!;
        // The same multiplier goes into the ad profile below, so the two agree.
        record.AdsSetupRemote.LevelRewardMultiplier = record.CheckPointRewardMultiplier;

        if (record.RuntimeAdSettingsProfileSource == ProfileSource)
            return;

        var adSets = RemoteAdSettingsProfileSO.LoadLocal().GetAllSetConfigsJson();
        RemoteAdSettingsRuntimeProfileBuilder.BuildInto(record, null, adSets, CampaignRuleSetMode.Release, record.CheckPointRewardMultiplier);
        // Marked last, so that a build that throws is tried again at the next call.
        record.RuntimeAdSettingsProfileSource = ProfileSource;
    }

    /// <summary>The snapshot's tables in the served format.</summary>
    public static string ReadLevelTables()
    {
        var document = DataFolder.Assets.Read<JObject>("variants/local-device-control-tables", static _ => []);
        var tables = Json.Read<RemoteTables>(document)!.TableDatas;
        // One incomplete table rejects the whole set, and so does an empty list. The text returned
        // is the document itself, so it keeps even fields that RemoteTables doesn't know.
        return tables.Count > 0 && tables.TrueForAll(static table => table is { LevelTablePropertiesRemote: not null, BalanceData: not null })
            ? document.ToString(Formatting.None)
            : throw new InvalidDataException("LocalDeviceControl TableLevelsData is empty or incomplete.");
    }
}
