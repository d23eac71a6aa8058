namespace Quenmarsh.Vellacor.Endless;

/// <summary>The special offers below the sheet.</summary>
partial class NoMoreMovesPanel
{
    SceneObject? inputBlocker;

    /// <summary>Blocks taps while a life saver's rewards are being presented.</summary>
    public void ActivationInputBlocker(bool value)
    {
        if (inputBlocker is null)
        {
            inputBlocker = Object.AddChild("Input blocker").Add<TouchArea>();
            inputBlocker.Transform.Fill();
        }

        inputBlocker.SetActive(value);
    }
}
