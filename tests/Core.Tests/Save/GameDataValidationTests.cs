/*
 * Checks the two gates that a save passes. ValidateForSave refuses a damaged GameData with an
 * InvalidDataException whose message names the fault, and PrepareForLoad fills in what an older
 * save lacks but refuses to replace anything that was saved. The tests start from
 * SavedPlayer.Create, which holds a filled example of the records that the damages reach into, and
 * change it in a few places. Messages are compared in full, so a changed wording or path must be
 * changed here too.
 */
using MissionCenter.Controllers;
using Quenmarsh.AncientAdventure;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Save;

public class GameDataValidationTests
{
    [Fact]
    public void A_sound_save_passes()
    {
        GameDataValidation.ValidateForSave(SavedPlayer.Create());
        // Gets a save of its own, because PrepareForLoad may change the one it is given.
        GameDataValidation.PrepareForLoad(SavedPlayer.Create());
        // A save straight from the constructor, without the example records, must pass as well.
        GameDataValidation.ValidateForSave(new GameData(1, 1, default, default, 1, default, default, 1, 1));
    }

    [Theory]
    [MemberData(nameof(Damages))]
    public void A_damaged_save_is_refused_by_name(string error, Action<GameData> damage)
    {
        // The damage changes the save in place, so each row needs a fresh one.
        var save = SavedPlayer.Create();
        damage(save);

        Assert.Equal(error, Assert.Throws<InvalidDataException>(() => GameDataValidation.ValidateForSave(save)).Message);
    }

    /// <summary>
    /// Each row pairs the full expected message with one change to a sound save. Some rules span
    /// several fields: a pending migration is invalid once its finished flag is set, and GUIDList
    /// must be as long as PlacedVudoIndexes. Reward indexes 0 and 2 have no source obligation, and
    /// [1, 1] is refused as incomplete because of the repetition. A checkpoint board set to null
    /// gives another message than one removed from the dictionary. The null! only quiets the
    /// compiler; the null is meant.
    /// </summary>
    public static TheoryData<string, Action<GameData>> Damages => new()
    {
        { "GameData.SaveRevision is negative.", save => save.SaveRevision = -1 },
        { "GameData.Player is null.", save => save.Player = null! },
        { "GameData.Player.SlotVirtuals is null.", save => save.Player.SlotVirtuals = null! },
        { "GameData.Settings is null.", save => save.Settings = null! },
        { "GameData.Settings.FreeCameraAngles is null.", save => save.Settings.FreeCameraAngles = null },
        { "GameData.Settings.TargetCameraLookSpeed must be finite.", save => save.Settings.TargetCameraLookSpeed = float.NaN },
        { "GameData.Settings.FreeCameraAnglesDefault.Y must be finite.", save => save.Settings.FreeCameraAnglesDefault!.Y = float.PositiveInfinity },

        { "GameData.Player.SlotVirtuals[1] is null.", save => save.Player.SlotVirtuals[1] = null! },
        { "GameData.Player.SlotVirtuals[1] is missing for progressed checkpoint state.", save => save.Player.SlotVirtuals.Remove(1) },
        { "GameData.Player.CheckPointRealStage must be positive.", save => save.Player.CheckPointRealStage = 0 },
        { "GameData.Player.LastReachedCheckPointRealStageIndex must not be negative.", save => save.Player.LastReachedCheckPointRealStageIndex = -1 },

        { "Invalid Rolling Offer pending pack.", save => save.Player.RollingOfferPendingPacks![0].ItemName = ItemName.star },
        { "Invalid Rolling Offer pending pack.", save => save.Player.RollingOfferPendingPacks![0].DeliveryId = " " },
        { "Invalid Rolling Offer pending pack.", save => Repeat(save.Player.RollingOfferPendingPacks!) },

        { "Invalid pending scaled economy migration.", save => save.PendingScaledEconomyMigration!.MoneyAfter = 30 },
        { "Invalid pending scaled economy migration.", save => save.MigratedToHomePageScaledV1 = true },
        { "Invalid pending control migration.", save => save.PendingControlMigration!.CleanupToken = "none" },
        { "Invalid pending control migration.", save => save.PendingControlMigration!.MoneyBefore = 21_474_833_920f },
        { "Invalid pending control migration amount.", save => save.PendingControlMigration!.MoneyBefore = 12_350 },
        { "Pending homepage introduction requires a committed migration.", save => save.PendingHomePageMigrationIntroduction = true },

        { "Invalid race reward record.", save => save.RaceRewards![0].RewardType = "8" },
        { "Invalid race reward record.", save => save.RaceRewards![0].HeartEndTicks = 0 },
        { "Invalid race reward record.", save => Repeat(save.RaceRewards!) },
        { "Legacy race support record is incomplete.", save => save.LegacyRaceRewards![0].RewardIndexes = [1, 1] },
        { "Legacy race support source does not match its identity.", save => save.LegacyRaceRewards![0].TransactionId = "other" },
        { "Legacy race support index has no matching source obligation.", save => save.LegacyRaceRewards![0].RewardIndexes = [0] },
        { "Legacy race support index has no matching source obligation.", save => save.LegacyRaceRewards![0].RewardIndexes = [2] },
        { "Duplicate legacy race support record.", save => Repeat(save.LegacyRaceRewards!) },
        { "Invalid Drill milestone delivery.", save => save.DrillMilestoneClaims![0].TargetOccurrence = 32 },
        { "Duplicate Drill milestone currency receipt.", save => Repeat(save.DrillMilestoneClaims!) },
        { "Invalid Lava Quest claim.", save => save.LavaQuestClaims![0].Attempt = 2 },
        { "Duplicate Lava Quest claim.", save => Repeat(save.LavaQuestClaims!) },
        { "Invalid Ancient Adventure claim.", save => save.AncientAdventureClaims![0].TileType = (AncientAdventureTileTypes)3 },
        { "Duplicate Ancient Adventure claim.", save => Repeat(save.AncientAdventureClaims!) },
        { "Invalid Mission chest delivery.", save => save.MissionChestClaims![0].Rewards[0].rewardType = RewardType.UnlimitedLife },
        { "Invalid Mission chest delivery.", save => save.MissionChestClaims![0].Packs[0] = ItemName.money },
        { "Duplicate Mission chest receipt.", save => Repeat(save.MissionChestClaims!) },
        { "Invalid Season Pass claim.", save => save.SeasonPassClaims![0].Rewards[0].VellacorItemType = ItemName.heart },
        { "Duplicate Season Pass claim.", save => Repeat(save.SeasonPassClaims!) },
        { "Invalid Collection reward claim.", save => save.CollectionClaims![0].Completed = true },
        { "Duplicate CollectionClaims receipt.", save => Repeat(save.CollectionClaims!) },
        { "Invalid Calendar claim.", save => save.CalendarClaims![0].GoldTargets = [-1] },
        { "Duplicate CalendarClaims receipt.", save => Repeat(save.CalendarClaims!) },
        { "Invalid Daily Bonus claim.", save => save.DailyBonusClaims![0].DayTicks++ },
        { "Duplicate DailyBonusClaims receipt.", save => Repeat(save.DailyBonusClaims!) },

        { "GameData.Player.SlotVirtuals[1].VudoInfos is null.", save => save.Board().VudoInfos = null! },
        { "GameData.Player.SlotVirtuals[1].TargetList[1] is null.", save => save.Board().TargetList.Add(null!) },
        { "GameData.Player.SlotVirtuals[1].Slots[0] is null.", save => save.Board().Slots[0] = null! },
        { "GameData.Player.SlotVirtuals[1].Slots[1].VudoUsageTypes is null.", save => save.Board().Slots[1].VudoUsageTypes = null! },
        { "GameData.Player.SlotVirtuals[1].Slots[1].GUIDList count does not match PlacedVudoIndexes.", save => save.Board().Slots[1].GUIDList.Clear() },
        { "GameData.Player.SlotVirtuals[1].SlotInitialDatas[0].SlotOpenPrice must be finite.", save => save.Board().SlotInitialDatas[0].SlotOpenPrice = float.NaN },
        { "GameData.Player.SlotVirtuals[1].CurrentMoneyAmount must be finite.", save => save.Board().SetCurrentMoneyAmount(float.NaN) },
    };

    [Fact]
    public void An_older_save_gets_what_it_lacks()
    {
        var save = SavedPlayer.Create();
        // PreviousFieldNames lists the fields that the save knew when it was written. Without this
        // name CheckPointStage counts as new, so its 0 is replaced by the default 1.
        save.Player.PreviousFieldNames = [.. save.Player.PreviousFieldNames!.Except([nameof(PlayerData.CheckPointStage)])];
        save.Player.CheckPointStage = 0;
        // These two lists are null without any change to the field names. Loading turns them into
        // empty lists instead of refusing the save.
        save.Board().Slots[1].VudoShutterStates = null!;
        save.Board().SlotInitialDatasForCheckpoint = null!;

        GameDataValidation.PrepareForLoad(save);

        Assert.Equal(1, save.Player.CheckPointStage);
        Assert.Empty(save.Board().Slots[1].VudoShutterStates);
        Assert.Empty(save.Board().SlotInitialDatasForCheckpoint);
    }

    /// <summary>The field list is damaged: it lacks a field that the save holds, which would reset that field.</summary>
    [Theory]
    [InlineData("GameData.Player.CheckPointRealStage")]
    [InlineData("GameData.Player.RollingOfferPendingPacks")]
    [InlineData("GameData.Player.SlotVirtuals")]
    [InlineData("GameData.RaceRewards")]
    [InlineData("GameData.LavaQuestClaims")]
    [InlineData("GameData.Player.SlotVirtuals[1].Slots")]
    [InlineData("GameData.Player.SlotVirtuals[1].Slots[1].PlacedVudoIndexes")]
    public void Loading_replaces_nothing_that_was_saved(string path)
    {
        // The data is sound and only the list of names will be wrong, so a refusal can come only
        // from comparing the data before and after normalization.
        var save = SavedPlayer.Create();
        // Splits at the last dot. "GameData.Player.SlotVirtuals[1].Slots" gives the field "Slots"
        // and the owner path "GameData.Player.SlotVirtuals[1]", which selects the object below.
        var field = path[(path.LastIndexOf('.') + 1)..];
        // The last arm stands for Slots[1], the one owner left among the rows above. A row with a
        // new owner needs its own arm, or the name would be taken from the wrong object's list.
        BaseData owner = path[..path.LastIndexOf('.')] switch
        {
            "GameData" => save,
            "GameData.Player" => save.Player,
            "GameData.Player.SlotVirtuals[1]" => save.Board(),
            _ => save.Board().Slots[1],
        };
        // Runs before the name is taken out, so the gap is still there when PrepareForLoad meets
        // the list.
        owner.CheckNewFields();
        // Takes out one name only, so the message below can blame no other field.
        owner.PreviousFieldNames = [.. owner.PreviousFieldNames!.Except([field])];

        var error = Assert.Throws<InvalidDataException>(() => GameDataValidation.PrepareForLoad(save));

        // The message carries the full path from the row, including the indexes of the board and
        // slot.
        Assert.Equal($"{path} changed during compatibility normalization.", error.Message);
    }

    /// <summary>
    /// Adds the same object a second time, so the two entries agree in each value that could
    /// identify them. The list must not be empty. The first entry stays valid, which leaves the
    /// repetition as the only fault.
    /// </summary>
    static void Repeat<T>(List<T> claims) => claims.Add(claims[0]);
}
