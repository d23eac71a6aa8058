using LavaQuest;
using MissionCenter.Controllers;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Calendar;
using Quenmarsh.Collection;
using Quenmarsh.SeasonPass;
using Races.RaceCommon.Scripts.Core;

namespace Quenmarsh.Vellacor.Endless;

partial class GameDataValidation
{
    const int ControlMigrationBonus = 300;

    /// <summary>Every claim must be one that its feature can have written, and none may be there twice: it would be paid twice.</summary>
    static void CheckClaims(GameData save)
    {
        Check(save.RaceRewards, RaceRewardPersistence.Validate,
            record => (record.RaceId, record.TransactionId, record.RewardIndex), "Invalid race reward record.");
        Check(save.LegacyRaceRewards, LegacyRaceRewardReview.Validate,
            review => (review.RaceId, review.TransactionId), "Duplicate legacy race support record.");
        Check(save.DrillMilestoneClaims, DrillMilestoneClaimPersistence.Validate,
            claim => (claim.CycleStartUtcTicks, claim.MilestoneTarget, claim.TargetOccurrence), "Duplicate Drill milestone currency receipt.");
        Check(save.LavaQuestClaims, LavaQuestClaimPersistence.Validate,
            claim => claim.Id, "Duplicate Lava Quest claim.");
        Check(save.AncientAdventureClaims, AncientAdventureClaimPersistence.Validate,
            claim => claim.Id, "Duplicate Ancient Adventure claim.");
        Check(save.MissionChestClaims, MissionChestClaimPersistence.Validate,
            claim => claim.DeliveryId, "Duplicate Mission chest receipt.");
        Check(save.SeasonPassClaims, SeasonPassClaimPersistence.Validate,
            claim => claim.DeliveryId, "Duplicate Season Pass claim.");
        Check(save.CollectionClaims, CollectionClaimPersistence.Validate,
            claim => claim.DeliveryId, "Duplicate CollectionClaims receipt.");
        Check(save.CalendarClaims, CalendarClaimPersistence.Validate,
            claim => claim.DeliveryId, "Duplicate CalendarClaims receipt.");
        Check(save.DailyBonusClaims, DailyBonusClaimPersistence.Validate,
            claim => claim.Id, "Duplicate DailyBonusClaims receipt.");
    }

    static void CheckPendingPacks(List<RollingOfferPendingPack>? packs)
    {
        const string Invalid = "Invalid Rolling Offer pending pack.";

        Check(packs, MustBePack, pack => pack.DeliveryId, Invalid);

        static void MustBePack(RollingOfferPendingPack? pack)
        {
            if (string.IsNullOrWhiteSpace(pack?.DeliveryId) || !CollectionPackRewardHelper.IsPack(pack.ItemName))
                throw new InvalidDataException(Invalid);
        }
    }

    static void Check<TClaim, TIdentity>(List<TClaim>? claims, Action<TClaim> validate, Func<TClaim, TIdentity> identity, string duplicate)
    {
        if (claims is null)
            return;

        var known = new HashSet<TIdentity>(claims.Count);
        foreach (var claim in claims)
        {
            validate(claim);
            if (!known.Add(identity(claim)))
                throw new InvalidDataException(duplicate);
        }
    }

    static void CheckPendingMigrations(GameData save)
    {
        if (save.PendingScaledEconomyMigration is { } economy && (save.MigratedToHomePageScaledV1 || !IsSound(economy)))
            throw new InvalidDataException("Invalid pending scaled economy migration.");

        if (save.PendingControlMigration is { } control)
            CheckControlMigration(control);

        if (save.PendingHomePageMigrationIntroduction && !save.MigratedToHomePageV1)
            throw new InvalidDataException("Pending homepage introduction requires a committed migration.");
    }

    /// <summary>The player's coins become three times as many.</summary>
    static bool IsSound(ScaledEconomyMigrationData migration) =>
        float.IsFinite(migration.MoneyBefore)
        && migration.MoneyBefore >= 0
        && migration.MoneyAfter >= migration.MoneyBefore
        && migration.MoneyAfter == (int)MathF.Ceiling(migration.MoneyBefore * 3);

    /// <summary>The player's coins become a tenth, rounded to tens, and a bonus.</summary>
    static void CheckControlMigration(ControlMigrationData migration)
    {
        // As a double, for the next float is already too large.
        const double MostCoins = int.MaxValue - ControlMigrationBonus - 10;

        var tenth = migration.MoneyBefore / 10;
        if (!(migration.MoneyBefore >= 0 && tenth <= MostCoins) || !Guid.TryParseExact(migration.CleanupToken, "N", out _))
            throw new InvalidDataException("Invalid pending control migration.");

        var coins = (int)tenth;
        var rounded = coins / 10 * 10 + (coins % 10 > 5 ? 10 : 0);
        if (migration.MoneyAfter != rounded + ControlMigrationBonus)
            throw new InvalidDataException("Invalid pending control migration amount.");
    }
}
