namespace Quenmarsh.Vellacor.Endless;

/// <summary>The canvas above all popups on which rewards fly. Positions on it are screen positions.</summary>
public sealed class IndicatorCanvas : Component
{
    public static IndicatorCanvas? Instance => The<IndicatorCanvas>();

    public Canvas GetCanvas() => Object.Get<Canvas>()!;
}
