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
        Check(save.EventClaims, EventClaim.Validate, claim => claim.Id, "Duplicate event claim.");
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
        if (save.PendingScaledEconomyMigration is { } economy
            && (save.MigratedToHomePageScaledV1 || ScaledEconomyMigrationData.Convert(economy.MoneyBefore) != economy.MoneyAfter))
            throw new InvalidDataException("Invalid pending scaled economy migration.");

        if (save.PendingControlMigration is { } control)
        {
            var money = ControlMigrationData.Convert(control.MoneyBefore);
            if (money is null || !Guid.TryParseExact(control.CleanupToken, "N", out _))
                throw new InvalidDataException("Invalid pending control migration.");
            if (control.MoneyAfter != money)
                throw new InvalidDataException("Invalid pending control migration amount.");
        }

        if (save.PendingHomePageMigrationIntroduction && !save.MigratedToHomePageV1)
            throw new InvalidDataException("Pending homepage introduction requires a committed migration.");
    }
}
