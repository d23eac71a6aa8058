/*
 * Fills a save with far more paid claims and delivered packs than are kept, then restarts the game
 * twice to see what is forgotten. Claims are in the game data and pack ids in the collection's own
 * save, so both are written before the first restart. A pack id may go only when no claim names it
 * any more, which is why the packs shrink one start later than the claims.
 */
using Quenmarsh.Collection;
using Quenmarsh.SeasonPass;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.LiveOps;

public sealed class OldReceiptsTests
{
    const int Years = 3000;

    [Fact]
    public void Years_of_rewards_are_forgotten_but_no_pack_that_a_claim_names()
    {
        using var level = new PlayedLevel(new PreparedSave(45, "Monday 02:05"));
        var save = GlobalVariables.GameData;
        save.DailyBonusClaims = [.. Enumerable.Range(1, Years).Select(static number => new DailyBonusClaim
        {
            Id = $"daily:hourly:{number}",
            DayTicks = new DateTime(2024, 1, 1).Ticks,
            RewardType = DailyBonusRewardType.Coins,
            TimerEndTicks = 1,
            Applied = true,
        })];
        save.SeasonPassClaims = [.. Enumerable.Range(0, 300).Select(static step => new SeasonPassClaim
        {
            CycleId = step < 200 ? "old" : "running",
            StepIndex = step,
            Packs = [ItemName.pack_brown],
            Applied = true,
        })];
        var packs = CollectionSaveManager.Instance!.CurrentData.persistedPackDeliveryIds;
        // The ids that claims name come first, so they are the oldest and would be the first to go
        // if age alone decided.
        packs.AddRange(save.SeasonPassClaims.Select(static claim => claim.PackDeliveryId(0)));
        packs.AddRange(Enumerable.Range(0, Years).Select(static pack => $"event:{pack}"));
        Assert.True(SaveLoadController.Instance!.TrySaveGameData());
        CollectionSaveManager.Instance.SaveData();

        Restart();
        // Of 3000 claims the newest 250 stay, with the last one still at the end.
        Assert.Equal((250, "daily:hourly:3000"), (Save.DailyBonusClaims!.Count, Save.DailyBonusClaims[^1].Id));
        // All 100 claims of the running cycle stay, and 150 of the 200 old ones fill up the 250.
        Assert.Equal((250, 100), (Save.SeasonPassClaims!.Count, Save.SeasonPassClaims.Count(static claim => claim.CycleId == "running")));
        // All 300 named packs are still here, besides 1000 of the 3000 that no claim names.
        Assert.Equal(300 + 1000, Packs.Count);

        // Only now are the claims gone for good that named the oldest packs.
        Restart();
        Assert.Equal(250 + 1000, Packs.Count);
        Assert.All(Save.SeasonPassClaims!, static claim => Assert.Contains(claim.PackDeliveryId(0), Packs));

        void Restart()
        {
            level.Restart();
            level.Advance(1);
        }
    }

    static GameData Save => GlobalVariables.GameData;

    static List<string> Packs => CollectionSaveManager.Instance!.CurrentData.persistedPackDeliveryIds;
}
