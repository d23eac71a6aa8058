namespace Quenmarsh.Vellacor.Endless;

/// <summary>Covers the whole game while the save below it is being replaced.</summary>
public sealed partial class CloudLoadingOverlay : Component, IBackPressed
{
    const float SecondsForHalfTurn = 0.6f;

    public static CloudLoadingOverlay Create()
    {
        var cover = Canvas.Add("Cloud loading", CanvasLayers.Blocking).Object.Add<CloudLoadingOverlay>();
        cover.Object.Survive();
        return cover;
    }

    public void Close() => Object.Destroy();

    /// <summary>Nothing below may hear the key.</summary>
    public bool BackPressed() => true;

    /// <summary>The coin turns, and looks the same from both sides.</summary>
    protected override void WhenActive() =>
        Tweens.Value(coin, 0, MathF.PI, SecondsForHalfTurn, angle => coin.Object.Transform.Scale = new Vector3(MathF.Abs(MathF.Cos(angle)), 1, 1))
            .With(Ease.Linear)
            .Forever()
            .Unscaled();
}
