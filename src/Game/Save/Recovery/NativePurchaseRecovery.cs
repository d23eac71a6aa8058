namespace Quenmarsh.Vellacor.Endless;

/// <summary>Covers the game when it can only go on after a new start of the program.</summary>
public sealed partial class NativePurchaseRecovery : Component, IBackPressed
{
    public static void Show()
    {
        if (The<NativePurchaseRecovery>() is not null)
            return;

        Time.Scale = 0;
        var cover = Canvas.Add("Native Purchase Recovery", CanvasLayers.Blocking).Object;
        cover.Add<NativePurchaseRecovery>();
        cover.Survive();
    }

    /// <summary>Nothing below may hear the key.</summary>
    public bool BackPressed() => true;
}
