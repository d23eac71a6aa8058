using System.Numerics;
using Quenmarsh.Vellacor.Endless;

namespace Game.Tests.Boosters;

/// <summary>Sets up levels with boosters and uses them through taps.</summary>
static class BoosterLevel
{
    public const int StartStock = 5;

    public static BoosterMenuUI Bar => BoosterMenuUI.Instance!;

    public static SlotRentable Rented => PlayedLevel.Slots.GetRentedSlot()!;

    /// <summary>The first level with every booster unlocked and in stock. The first five slots that aren't given are empty.</summary>
    public static PlayedLevel With(params string[] slots)
    {
        var level = new PlayedLevel(slots);
        for (var slot = slots.Length; slot < BoardPlan.Columns; slot++)
            level.Fill(slot, "");

        PlayedLevel.UnlockBoosters();
        foreach (var booster in BoosterInfo.All)
            BoosterController.Of(booster.Type)!.ChangeAmount(StartStock, additive: false);

        return level;
    }

    public static int Spent(BoosterTypes type) => StartStock - BoosterInfo.Of(type).GetStock();

    public static void Use(this PlayedLevel level, BoosterTypes type)
    {
        level.Frame();
        level.Tap(BoosterButtonBase.Of(type)!.OnScreen());
    }

    /// <summary>Taps the rim of a coin, which stays visible behind the coins in front of it.</summary>
    public static void TapCoin(this PlayedLevel level, int slot, int place) => level.Tap(level[slot].slots[place].OnScreen() + new Vector2(0, 64));

    public static string CoinsOf(VudoSlot slot) => string.Join(' ', slot.GetAllAttachedCoins().Select(static coin => coin.vudoIndex + 1));

    /// <summary>The level's record holds exactly what lies on the board, and no coin object is left over.</summary>
    public static void AssertBoardIsSaved()
    {
        foreach (var (slot, saved) in PlayedLevel.Slots.SlotSystems.Zip(GlobalVariables.CurrentLevelData.Slots))
        {
            if (slot.CurrentActiveSlot is VudoSlot)
                Assert.Equal(Json.Write(slot.CaptureRecord()), Json.Write(saved));
        }

        Assert.Equal(PlayedLevel.Slots.GetAllCoinsInTheGame().Count, PlayedLevel.Slots.Object.AllInChildren<VudoBase>(hidden: true).Count);
    }
}
