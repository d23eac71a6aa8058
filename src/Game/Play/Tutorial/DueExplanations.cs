using Element = Quenmarsh.Vellacor.Endless.InGameBar.IngameElementsEnum;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The coins and boosters whose first explanation the player hasn't seen yet. They are saved with the level that brought them; whoever
/// explains them queues the page again until it has opened.
/// </summary>
public static class DueExplanations
{
    /// <summary>The bits below belong to the elements.</summary>
    const int FirstBoosterBit = 10;

    static PlayerData? Player => GlobalVariables.GameData?.Player;

    public static bool Contains(Element element) => Contains(BitOf(element));

    public static bool Contains(BoosterTypes booster) => Contains(BitOf(booster));

    public static void Add(Element element) => Player?.DueExplanations |= BitOf(element);

    public static void Add(BoosterTypes booster) => Player?.DueExplanations |= BitOf(booster);

    /// <summary>To be called when the page opens.</summary>
    public static void MarkShown(Element element) => Remove(BitOf(element));

    /// <inheritdoc cref="MarkShown(Element)"/>
    public static void MarkShown(BoosterTypes booster) => Remove(BitOf(booster));

    static int BitOf(Element element) => 1 << (int)element;

    static int BitOf(BoosterTypes booster) => 1 << (FirstBoosterBit + (int)booster);

    static bool Contains(int bit) => ((Player?.DueExplanations ?? 0) & bit) != 0;

    static void Remove(int bit)
    {
        if (!Contains(bit))
            return;

        Player!.DueExplanations &= ~bit;
        SaveLoadController.Instance?.RequestGameDataSave();
    }
}
