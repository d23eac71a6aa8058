/*
 * Finds fields of GameData and PlayerData that CampaignFields.Copy leaves behind. FindMissing
 * gives each field of a new record another value, copies the record into a second one and names
 * the fields that differ there. The test takes away the names in others and those with a listed
 * beginning, and fails with the rest. A new field therefore has to be copied or entered in one of
 * the lists.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using Quenmarsh.Vellacor.Endless;
using Quenmarsh.Vellacor.Endless.CloudSave;

namespace Game.Tests.Cloud;

/// <summary>Once another player has signed in, one who comes back has only what the sections of their snapshot hold.</summary>
public sealed class SavedFieldTests
{
    /// <summary>They are in other sections, or belong to the device, its release or reports.</summary>
    static readonly string[] others =
        """
        SaveRevision MigrationSourceFingerprint LocalRecoveryTargetStage LocalRecoveryNeedsFeatureIsolation Settings GameSettingsData QualityData
        ReleaseVersion DDAData IAPPlayerDataList IAPPlayerWithDateTimeDataList RetentionOffers EventRewardReview NativePurchases RaceRewards
        LegacyRaceRewards DrillMilestoneClaims MissionChestClaims SeasonPassClaims CollectionClaims CalendarClaims DailyBonusClaims
        AncientAdventureClaims LavaQuestClaims EventClaims DueWins UnseenClaims SpinStarted PendingScaledEconomyMigration PendingControlMigration
        UserUniqueIdentifier UserName AvatarIndex AvatarGender FrameIndex BadgeIndex NameStyleIndex BorrowedHeart preferedAudios
        HasPermanentNoAds OwnerId VerifiedOwnerId TrackerName TrackerToken Network Campaign Adgroup Creative CostType CostAmount CostCurrency
        DailyRewardLevel DailyRewardID DailyRewardTotal StreakReward StreakRewardTotal SpinTotalCount DrillOfferData HasEnteredRvTierWithoutIap
        SlotVirtuals
        """.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    static readonly string[] otherBeginnings = ["Leaderboard", "RollingOffer"];

    [Fact]
    public void Each_field_of_the_save_is_in_a_section()
    {
        // The names of both classes are pooled, so an entry in others excuses a field of that name
        // in either class.
        var lost = string.Join(' ', FindMissing(new GameData()).Concat(FindMissing(new PlayerData()))
            .Except(others).Where(static name => !Array.Exists(otherBeginnings, start => name.StartsWith(start, StringComparison.Ordinal))));
        Assert.True(lost == "", $"{nameof(CampaignFields)} lacks {lost}.");
    }

    static List<string> FindMissing<T>(T record) where T : class, new()
    {
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic;

        // The reference to PlayerData is left out, as the fields of that class are checked by a
        // call of their own.
        var fields = typeof(T).GetFields(Own).Where(static field => field.FieldType != typeof(PlayerData)).ToList();
        // The value must differ from the one a new record has, or a field that is not copied would
        // look the same in both. A 0 becomes 3, for example.
        fields.ForEach(field => field.SetValue(record, OtherThan(field.GetValue(record), field.FieldType)));
        var copy = new T();
        CampaignFields.Copy(record, copy);
        return [.. fields.Where(field => !Equals(field.GetValue(record), field.GetValue(copy))).Select(static field => field.Name)];
    }

    /// <summary>
    /// A null string matches none of the value patterns, so strings are told by the field's type.
    /// Other types get an object made without running a constructor. For a nullable type it is the
    /// underlying one, so an empty int? becomes 0, which differs from null.
    /// </summary>
    static object OtherThan(object? value, Type type) => value switch
    {
        bool isOn => !isOn,
        int number => number + 3,
        long number => number + 3,
        float number => number + 3,
        _ when type == typeof(string) => "other",
        _ => RuntimeHelpers.GetUninitializedObject(Nullable.GetUnderlyingType(type) ?? type),
    };
}
