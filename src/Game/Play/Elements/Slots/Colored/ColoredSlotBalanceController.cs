using Newtonsoft.Json.Linq;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the coloured-slot balance of each element stage.</summary>
public sealed class ColoredSlotBalanceController()
    : ElementBalanceController<ColoredSlotBalance>("ColoredSlotBalance", "ColoredSlotBalances", "colored-slots")
{
    public static ColoredSlotBalanceController Instance => Runtime.Current.Part<ColoredSlotBalanceController>();

    protected override string[] RequiredFields => ["Stage", "SlotRules"];

    public ColoredSlotBalance? GetBalance(int stage) => BalanceSCO.GetBalance(stage);

    /// <summary>Each rule member must occur somewhere in the value; single rules may leave it out.</summary>
    protected override bool CompleteRow(ColoredSlotBalance row, JObject served) =>
        ValueMentions(served, "ColorSource", "SpecificVudoIndex", "UpdateTrigger");
}
