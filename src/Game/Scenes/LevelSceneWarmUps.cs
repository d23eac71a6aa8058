/*
 * Offers a set of independent actions that use data tables and save code once before the level
 * scene needs them. VellacorGame hands the list to the engine as its warm-ups. No action relies on
 * what another has done, so they can run in any order or side by side; an added one must keep to
 * that and stay away from scene objects.
 */
using LiveOpCalendar;
using Quenmarsh.Core.Base.Extensions;
using Quenmarsh.Core.SaveSystem;
using Quenmarsh.Vellacor.Endless;

namespace Quenmarsh.Vellacor;

/// <summary>First uses of code that the level scene would wait for. They run ahead on workers and keep no result.</summary>
static class LevelSceneWarmUps
{
    public static Action[] All => [ReadFeatureTables, ReadDifficultyTables, ReadElementTables, UseSaveLibraries];

    static void ReadFeatureTables()
    {
        DataFolder.WarmUp<LiveOpTemplates>("live-op-templates");
        DataFolder.WarmUp<ProductTable>("products/catalog");
    }

    static void ReadDifficultyTables()
    {
        DataFolder.WarmUp<DDABalanceSet>("difficulty/balance");
        DataFolder.WarmUp<LevelUpActivationSCO>("checkpoints");
    }

    static void ReadElementTables()
    {
        DataFolder.WarmUp<BalanceSCO<LimiterBalance>>("elements/limits");
        DataFolder.WarmUp<BalanceSCO<VudoBalance>>("elements/hidden-coins");
        DataFolder.WarmUp<BalanceSCO<ShutterBalance>>("elements/shutters");
        DataFolder.WarmUp<BalanceSCO<ColoredSlotBalance>>("elements/colored-slots");
        DataFolder.WarmUp<BalanceSCO<FrozenSlotBalance>>("elements/frozen-slots");
        DataFolder.WarmUp<BalanceSCO<GlassBlockerBalance>>("elements/glass");
        DataFolder.WarmUp<BalanceSCO<WoodenSlotBalance>>("elements/wooden-slots");
        DataFolder.WarmUp<BalanceSCO<RopeSlotBalance>>("elements/rope-slots");
    }

    static void UseSaveLibraries()
    {
        // The values are discarded; only the first use of each library counts.
        _ = SaveRecordTypes.Format;
        _ = TimeConverter.TryParse(Dates.Write(DateTime.UnixEpoch), out _);
        // A throwaway key, hashed from a new Guid, lets encryption and decryption both run without
        // touching a real save or its key.
        var key = Guid.NewGuid().ToString().CreateMD5();
        Cryptography.Decrypt(Cryptography.Encrypt("text", key), key);
    }
}
