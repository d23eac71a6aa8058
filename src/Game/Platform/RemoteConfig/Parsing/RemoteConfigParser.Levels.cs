/*
 * Settles the checkpoint bucket, loads the balance lists for it and fills the record's level
 * tables. ApplyBalances picks a supported bucket, sets the built-in balances, then merges served
 * lists over them unless the pass is local. ApplyLevelTables takes tables from the local device
 * file or the served key through MergeTables, then writes the checkpoint values into them. It
 * reads Record.CheckPointBucket, which ApplyBalances may correct, so the balances come first. A
 * bad balance list or table text is logged and skipped.
 */
using Quenmarsh.Vellacor.Migration;
using static Quenmarsh.Vellacor.Endless.CloudRemoteController;
using Color = Quenmarsh.Vellacor.Endless.CustomLogger.Color;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>The checkpoint bucket, the balance lists and the level tables.</summary>
partial class RemoteConfigParser
{
    const int StartDeleteVudoAfterLevel = 13;

    void ApplyBalances()
    {
        // An unsupported bucket is replaced by the one of the DDA version's schedule, or by
        // SawHardBucket if the schedule gives 0 or less. With a negative DDAVersion the bucket
        // stays as it is.
        if (!CheckPointBucketMigration.IsSupportedCheckPointBucket(Record.CheckPointBucket) && Record.DDAVersion >= 0)
            Record.CheckPointBucket = DdaTableSchedule.ForVersion(Record.DDAVersion).CheckPointBucket is > 0 and var own ? own : DdaTableSchedule.SawHardBucket;

        var bucket = Record.CheckPointBucket;
        Write($"CheckPointBucket okundu | durum=devam | CheckPointBucket={bucket} | isLocalValuesUsed={isLocalPass} | sonraki_adim=balance_sco_set_et",
            Color.Cyan);
        // Must precede MergeBalanceLists: this sets the base for the bucket, and would otherwise
        // overwrite the served values.
        foreach (var balance in ElementBalances.All)
            balance.SetBalanceSCO(bucket);

        if (!isLocalPass)
            MergeBalanceLists(bucket);
        ApplyForcedVariant();
    }

    void MergeBalanceLists(int bucket)
    {
        foreach (var balance in ElementBalances.All)
            MergeBalanceList(balance.RemoteKey, text => balance.TryApplyRemote(text));

        MergeBalanceList(RemoteConfigKeys.LevelUpPoints, text =>
            SetGameBalanceListsByCloud.SetLevelUpActivationBalanceList(Json.Read<LevelUpActivationSCO>(text)!.LevelUpPointsList, bucket));
        MergeBalanceList(RemoteConfigKeys.OpenSlots, text =>
            SetGameBalanceListsByCloud.SetOpenSlotBalanceList(Json.Read<OpenSlotBalance>(text)!.OpenSlotBalances, bucket));
    }

    /// <summary>A registered default never counts, nor does an empty object.</summary>
    void MergeBalanceList(string key, Action<string> merge)
    {
        // These keys have no record field to reset, so they bypass Read and are checked for a
        // served value here.
        if (!IsServed(key))
            return;

        Guard(key, () =>
        {
            // Normalize writes the JSON without blanks, so an empty object is exactly "{}", two
            // characters long, and is skipped however it was spaced when served.
            if (Normalize(key, TextOf(key), skipNullEntries: true) is { Length: > 2 } text)
                merge(text);
        });
    }

    void ApplyLevelTables()
    {
        // The device tables are read only under LocalDeviceControl. If they fail, Guard returns
        // false and the served tables are tried instead; if they succeed, the served key isn't
        // read at all.
        var usesTestTables = forcedVersion == ForcedVersion.LocalDeviceControl && Guard(
            "LocalDeviceControl tables",
            () => MergeTables(LocalDeviceControlForceVariables.ReadLevelTables()),
            static error => Write(
                $"LocalDeviceControl TableLevelsData uygulanamadi | hata={error.Message} | sonraki_adim=mevcut_cloud_local_tablo_verisiyle_devam", Color.Red));
        if (!usesTestTables)
            Read(RemoteConfigKeys.Tables, text => MergeTables(Normalize(RemoteConfigKeys.Tables, text)));

        // Bucket 0 keeps the start money and delete level that came with the tables, as does a
        // local pass.
        if (isLocalPass || Record.CheckPointBucket == 0)
            return;

        // Writes into the balance objects of the tables in the record, so it must follow the
        // merge, and BalanceData must be set on them by then.
        foreach (var balance in Record.RemoteAllTables.TableDatas.Select(static table => table.BalanceData!))
            (balance.StartDeleteVudoAfterLevelX, balance.StartMoneyAmount) = (StartDeleteVudoAfterLevel, Record.CheckPointStartMoney);
    }

    void MergeTables(string json)
    {
        var tables = Json.Read<RemoteTables>(json);
        // The raw text goes along because, once deserialised, a missing member can't be told from
        // one served with its default value. This has to happen before Load uses the tables.
        RemoteTableCompatibility.Apply(json, tables, Record.RemoteAllTables);

        var (hasDeal, hasPlacement) = (RemoteTableCompatibility.HasShutterDealSchema(json), RemoteTableCompatibility.HasShutterPlacementSchema(json));
        CustomLogger.Log(
            $"[ShutterRemoteSchema] dealSchema={hasDeal} | placementSchema={hasPlacement} | legacyFallbackApplied={!(hasDeal && hasPlacement)}", Color.Cyan);
        CustomLogger.Log($"[FrozenSlotRemoteSchema] placementSchema={RemoteTableCompatibility.HasFrozenSlotSchema(json)}", Color.Cyan);
        CustomLogger.Log($"[ColoredSlotRemoteSchema] placementSchema={RemoteTableCompatibility.HasColoredSlotSchema(json)}", Color.Cyan);
        LoadRemoteLevels.Load(tables, Record);
    }
}
