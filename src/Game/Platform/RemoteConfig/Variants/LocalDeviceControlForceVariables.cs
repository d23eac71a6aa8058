/*
 * Completes the control snapshot in two independent parts. ApplySetups, which runs as the
 * ControlSnapshot step of a variant, assigns built-in setups and builds the runtime ad profile
 * from the control group's sets. ReadLevelTables changes no record and returns the level tables as
 * JSON.
 */
using Quenmarsh.Collection;
using Quenmarsh.Core.Base.Extensions;
using Quenmarsh.RollingOffer;
using Quenmarsh.Vellacor.Endless.Ads;
using Quenmarsh.Vellacor.Endless.LoginReward;
using Quenmarsh.Vellacor.Endless.Segmentation;
using Quenmarsh.Vellacor.Endless.WinStreak;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The parts of the control group's snapshot that its data file doesn't spell out, and its level tables.</summary>
static class LocalDeviceControlForceVariables
{
    /// <summary>
    /// Marks a record whose ad profile was built here, so that a repeated call can tell.
    /// </summary>
    const string ProfileSource = "local_device_control";
    const int TableCount = 7;

    public static void ApplySetups(RemoteConfigData record)
    {
        record.CollectionSetup = LoadCollectionRewardData.Load(new(isActive: true, CollectionSetup.DefaultUnlockLevel));
        record.LoginRewardSetupJSON = LoginRewardRemoteSetup.CreateBuiltInDefaultJson(prettyPrint: true, isActive: false);
        record.RollingOfferSetup = RollingOfferSetup.CreateProjectDefaults();
        // Goes through JSON because FromJson takes the reward version, which must therefore
        // already be in the record.
        record.WinStreakRewardsRemote = WinStreakRewardsRemoteData.FromJson(
            WinStreakRewardsRemoteData.CreateAfterCollectionDefault().ToJson(), record.WinStreakCollectionRewardVersion)!;
        // Set before the early return, so the live multiplier follows the checkpoint multiplier on
        // repeated calls too.
        record.AdsSetupRemote.LevelRewardMultiplier = record.CheckPointRewardMultiplier;

        if (record.RuntimeAdSettingsProfileSource == ProfileSource)
            return;

        var adSets = RemoteAdSettingsProfileSO.LoadControlGroup().GetAllSetConfigsJson();
        RemoteAdSettingsRuntimeProfileBuilder.BuildInto(record, null, adSets, CampaignRuleSetMode.Release, record.CheckPointRewardMultiplier);
        // Written after the build, so a build that throws isn't taken for a finished one next
        // time.
        record.RuntimeAdSettingsProfileSource = ProfileSource;
    }

    /// <summary>The snapshot's seven tables in the served format. Those without a built-in table repeat table 0.</summary>
    public static string ReadLevelTables()
    {
        var builtIn = LoadDefaultLevels.Load().TableDatas;
        var tables = new RemoteTables();
        for (var index = 0; index < TableCount; index++)
        {
            // The copy is needed because the index is changed below and table 0 may serve several
            // times: with built-in tables 0 to 4, indexes 5 and 6 each get their own copy of it. A
            // table without properties or balance throws, so no partial set is returned.
            if ((builtIn.Find(table => table.TableIndex == index) ?? builtIn.Find(static table => table.TableIndex == 0)).DeepCopy()
                is not { LevelTablePropertiesRemote: not null, BalanceData: not null } copy)
                throw new InvalidDataException("LocalDeviceControl TableLevelsData is empty or incomplete.");

            copy.TableIndex = index;
            tables.TableDatas.Add(copy);
        }

        return Json.Write(tables);
    }
}
