namespace Quenmarsh.Vellacor.Endless;

/// <summary>Tells how to use the armed booster. Its cross and the back button cancel the booster.</summary>
public sealed partial class BoosterHintCard : Component, IBackPressed
{
    Tween? shake;

    public void Show(BoosterInfo booster)
    {
        ShowBooster(booster);
        Object.SetActive(true);
        this.Pop(from: 0.85f);
    }

    public void Hide() => Object.SetActive(false);

    /// <summary>A running shake isn't restarted.</summary>
    public void Shake()
    {
        if (shake is not { IsAlive: true })
            shake = this.ShakePosition(new Vector3(20, 20, 0), 0.5f, vibrations: 30);
    }

    public bool BackPressed()
    {
        CancelBooster();
        return true;
    }

    protected override void WhenInactive() => shake?.Kill(complete: true);

    static void CancelBooster() => ArmedBoosterController.Armed?.Cancel();
}
