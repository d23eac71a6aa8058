namespace Quenmarsh.Vellacor.Endless;

/// <summary>Blocks the game when it needs a program restart.</summary>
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

    /// <summary>Swallows the back key.</summary>
    public bool BackPressed() => true;
}
