using System.Globalization;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Collection;
using Quenmarsh.SeasonPass;

namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>
/// The content that this program was built with. Edited data files don't count: their changes would make a snapshot useless to every
/// other device.
/// </summary>
public static class ReleasedContent
{
    public static string Build { get; } = typeof(ReleasedContent).Assembly.GetName().Version!.ToString(fieldCount: 3);

    /// <summary>Lacks the season pass, the adventure's stages and the events, which the configuration decides.</summary>
    public static BackupCatalog Read() => new()
    {
        Build = Build,
        Profile = ReadProfile(),
        Collection = [.. DataFolder.AllBuiltIn<CollectionSeasonData>("collection/seasons").SelectMany(ToSets)],
        Challenge = [.. DataFolder.AllBuiltIn<ChallengeLevelTablePropertiesScriptable>("challenge").Select(static level => new ChallengeSnapshotLevel
        {
            Id = level.UniqueID.ToString(CultureInfo.InvariantCulture),
            UnlockLevel = level.UnlockLevel,
            CompleteHardLevelToUnlock = level.CompleteHardLevelToUnlock,
            Hardness = level.LevelHardness,
        })],
        AncientTutorials = [.. AncientAdventureTutorial.Ids],
    };

    /// <summary>The whole catalogue.</summary>
    /// <param name="content">See <see cref="Read"/>.</param>
    /// <param name="rewards">Those of the season pass, as configured.</param>
    public static BackupCatalog Complete(BackupCatalog content, SeasonPassRewardSet rewards, AncientAdventureSetup adventure)
    {
        var catalog = BackupJournal.Copy(content);
        catalog.Season = [.. SeasonPassRewardSet.CloneStepList(rewards.Steps)];
        (catalog.BankKeys, catalog.BankReward, catalog.BankLimit) = (rewards.BonusBankKeyCount, rewards.BonusBankMoney, rewards.BonusBankLimit);
        (catalog.AncientStages, catalog.EventLayoutJson) = (adventure.StageCount, adventure.ToLayout());
        catalog.AncientTutorials ??= [];
        catalog.Events = BackupPreferences.Events([], catalog.ContentHash(), catalog.AncientStages, catalog.AncientTutorials);
        catalog.Validate();
        return catalog;
    }

    static BackupProfileAsset[] ReadProfile()
    {
        // A holder of its own, in which nobody has unlocked anything.
        var table = DataFolder.BuiltInText("profile/" + ProfileUserAssetSelectionService.AssetHolderResourceName)!;
        return [.. ProfileSnapshotCatalog.FromHolder(Json.Read<UserProfileAssetHolder>(table)).Entries.Select(static entry => new BackupProfileAsset
        {
            Id = entry.Id,
            Type = entry.Type,
            Gender = entry.Gender,
            Locked = entry.DefaultLocked,
            Hidden = entry.DefaultHidden,
        })];
    }

    static IEnumerable<CollectionSnapshotSet> ToSets(CollectionSeasonData season)
    {
        season.AutoAssignAllIDs();
        return season.allSets.Select(set => new CollectionSnapshotSet
        {
            SeasonId = season.seasonID,
            SetId = set.setID,
            CardIds = [.. set.Cards.Select(static card => card.id)],
        });
    }
}
