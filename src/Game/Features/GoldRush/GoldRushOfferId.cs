using System.Globalization;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Numbers the cycles that the player has seen, for the reports. Each method changes only the record that it is given.</summary>
static class GoldRushOfferId
{
    /// <summary>The id of a cycle that the player hasn't seen.</summary>
    public const string Unshown = "0";

    public static int Parse(string? id) => int.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>Gives the cycle the next number, unless it has one.</summary>
    public static void Assign(DrillOfferSaveData save)
    {
        if (Parse(save.ActiveOfferId) is > 0 and var number)
            save.OfferSequenceCounter = Math.Max(save.OfferSequenceCounter, number);
        else
            save.ActiveOfferId = (++save.OfferSequenceCounter).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>A cycle takes its number when it is first shown.</summary>
    public static void Repair(DrillOfferSaveData save)
    {
        var number = Parse(save.ActiveOfferId);
        if (!save.HasShownCycleOffer)
        {
            if (number > 0)
                save.OfferSequenceCounter = number - 1;

            save.ActiveOfferId = Unshown;
            return;
        }

        save.OfferSequenceCounter = Math.Max(1, Math.Max(save.OfferSequenceCounter, number));
        if (number == 0)
            save.ActiveOfferId = save.OfferSequenceCounter.ToString(CultureInfo.InvariantCulture);
    }
}
