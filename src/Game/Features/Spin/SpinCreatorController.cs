namespace Quenmarsh.Vellacor.Endless;

/// <summary>Holds the wheel's prizes and builds the wheel from them.</summary>
public sealed class SpinCreatorController : Component
{
    public static SpinCreatorController? Instance => The<SpinCreatorController>();

    public List<SpinItemInject> SpinItemsList { get => field ??= SpinWheelTable.Load().SpinItemsList; set; }

    public void Create() => SpinUI.Instance?.SpinCreatorUI.CreateSpinItems(SpinItemsList);
}
