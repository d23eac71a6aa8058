/*
 * Checks how save records complete themselves when a save lacks some of their fields. SavedWithout
 * imitates such a save: it strikes names from the record's PreviousFieldNames and resets those
 * fields to null or zero. CheckNewFields is then called on the outermost record only, and the
 * tests look at the records nested in it to see which fields got their first values.
 */
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Save;

public class NewFieldsTests
{
    [Fact]
    public void Fields_that_an_older_save_lacks_get_their_first_values_everywhere_in_it()
    {
        var slot = SavedWithout(new SlotVirtual { SlotOpenPrice = 25 }, nameof(SlotVirtual.RentRemainingTimeToClose), nameof(SlotVirtual.GlassBlockerId));
        var level = SavedWithout(new LevelValuesVirtual { Slots = [slot], AdaptiveDiscount = true }, nameof(LevelValuesVirtual.WoodenSlotRules));
        var player = SavedWithout(new PlayerData { Level = 12, TimerLevel = 0 }, nameof(PlayerData.CheckPointStage), nameof(PlayerData.DrillOfferData));
        var save = SavedWithout(new GameData { Player = player }, nameof(GameData.IAPPlayerDataList), nameof(GameData.LavaQuestClaims), nameof(GameData.QualityData));
        // The save already holds this player, so the level and its slot are reached from the save
        // through this entry.
        player.SlotVirtuals[1] = level;

        save.CheckNewFields();

        Assert.Empty(save.IAPPlayerDataList);
        Assert.Null(save.LavaQuestClaims);
        Assert.Equal(60, save.QualityData.FPS);
        Assert.Equal(1, player.CheckPointStage);
        Assert.NotNull(player.DrillOfferData);
        Assert.Empty(level.WoodenSlotRules);
        Assert.Equal(60, slot.RentRemainingTimeToClose);
        Assert.Equal("", slot.GlassBlockerId);

        // Fields that were noted in the save keep their values. TimerLevel is 0 here although a
        // new player starts with 1, so a noted zero must not pass for a missing value.
        Assert.Equal((12, 0, true, 25), (player.Level, player.TimerLevel, level.AdaptiveDiscount, slot.SlotOpenPrice));
    }

    [Fact]
    public void A_record_that_never_noted_its_fields_keeps_its_values_and_notes_them_now()
    {
        // Zero differs from the field's first value of 60, so an unwanted refill would show.
        var slot = new SlotVirtual { RentRemainingTimeToClose = 0 };

        slot.CheckNewFields();

        Assert.Equal(0, slot.RentRemainingTimeToClose);
        Assert.Contains(nameof(SlotVirtual.RentRemainingTimeToClose), slot.PreviousFieldNames!);
        Assert.Contains(nameof(BaseData.PreviousFieldNames), slot.PreviousFieldNames!);
        Assert.DoesNotContain("PiggyBankMoneyAmount", new GameData().PreviousFieldNames!);
    }

    [Fact]
    public void A_missing_level_hides_the_ones_behind_it_and_nothing_else()
    {
        var hidden = SavedWithout(new LevelValuesVirtual(), nameof(LevelValuesVirtual.CurrentTableSlotCount));
        var player = SavedWithout(new PlayerData(), nameof(PlayerData.CheckPointRealStage));
        player.SlotVirtuals = new() { [1] = null!, [2] = hidden };

        player.CheckNewFields();

        // A visited level would have got its first value of 15. The null entry at 1 ends the walk
        // before entry 2, while the player's own field is still filled in.
        Assert.Equal(0, hidden.CurrentTableSlotCount);
        Assert.Equal(1, player.CheckPointRealStage);
    }

    /// <summary>The record as it is read from a save of a version that didn't have these fields.</summary>
    static T SavedWithout<T>(T record, params string[] fields) where T : BaseData
    {
        // CheckNewFields goes by this list of names and not by the values, so the names must be
        // missing here as well.
        record.PreviousFieldNames = [.. record.GetFieldInfos().Except(fields)];
        foreach (var name in fields)
        {
            var field = typeof(T).GetField(name)!;
            field.SetValue(record, field.FieldType.IsValueType ? Activator.CreateInstance(field.FieldType) : null);
        }

        return record;
    }
}
