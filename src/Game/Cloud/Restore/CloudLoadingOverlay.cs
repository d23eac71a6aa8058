namespace Quenmarsh.Vellacor.Endless;

/// <summary>Covers the screen while the save is being replaced.</summary>
public sealed partial class CloudLoadingOverlay : Component, IBackPressed
{
    const float HalfTurnSeconds = 0.6f;

    public static CloudLoadingOverlay Create()
    {
        var overlay = Canvas.Add("Cloud loading", CanvasLayers.Blocking).Object.Add<CloudLoadingOverlay>();
        overlay.Object.Survive();
        return overlay;
    }

    public void Close() => Object.Destroy();

    /// <summary>Says that the disk refuses the progress, which keeps being tried.</summary>
    public void ExplainDelay() => explanation.Object.SetActive(true);

    /// <summary>Swallows the back key.</summary>
    public bool BackPressed() => true;

    /// <summary>Spins the coin by scaling its width.</summary>
    protected override void WhenActive() =>
        Tweens.Value(coin, 0, MathF.PI, HalfTurnSeconds, angle => coin.Object.Transform.Scale = new Vector3(MathF.Abs(MathF.Cos(angle)), 1, 1))
            .With(Ease.Linear)
            .Forever()
            .Unscaled();
}
