/*
 * Checks work that a save still has to finish: undelivered packs and pending migrations.
 * ValidateForSave calls both methods after the references are known to exist. Migration amounts
 * are calculated again from the amount before and must match what was stored.
 */
using Quenmarsh.Collection;

namespace Quenmarsh.Vellacor.Endless;

partial class GameDataValidation
{
    static void CheckPendingPacks(List<RollingOfferPendingPack>? packs)
    {
        const string Invalid = "Invalid Rolling Offer pending pack.";

        ClaimList.Check(packs, MustBePack, pack => pack.DeliveryId, Invalid);

        static void MustBePack(RollingOfferPendingPack? pack)
        {
            // A null pack makes the first test true, so ItemName is not read from it.
            if (string.IsNullOrWhiteSpace(pack?.DeliveryId) || !CollectionPackRewardHelper.IsPack(pack.ItemName))
                throw new InvalidDataException(Invalid);
        }
    }

    static void CheckPendingMigrations(GameData save)
    {
        // A pending record and the flag of the finished migration exclude each other.
        if (save.PendingScaledEconomyMigration is { } economy
            && (save.MigratedToHomePageScaledV1 || ScaledEconomyMigrationData.Convert(economy.MoneyBefore) != economy.MoneyAfter))
            throw new InvalidDataException("Invalid pending scaled economy migration.");

        if (save.PendingControlMigration is { } control)
        {
            var money = ControlMigrationData.Convert(control.MoneyBefore);
            // Convert may give null, which is refused before the amounts are compared. Format "N"
            // asks for 32 hexadecimal digits without hyphens.
            if (money is null || !Guid.TryParseExact(control.CleanupToken, "N", out _))
                throw new InvalidDataException("Invalid pending control migration.");
            if (control.MoneyAfter != money)
                throw new InvalidDataException("Invalid pending control migration amount.");
        }

        if (save.PendingHomePageMigrationIntroduction && !save.MigratedToHomePageV1)
            throw new InvalidDataException("Pending homepage introduction requires a committed migration.");
    }
}
