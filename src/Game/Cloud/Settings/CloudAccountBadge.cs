namespace Quenmarsh.Vellacor.Endless;

/// <summary>Marks the button it is added to while the player has to sign in again.</summary>
public sealed class CloudAccountBadge : Component
{
    const double CheckSeconds = 1;

    CountBadge? badge;
    double nextCheck;

    protected override void EachFrame()
    {
        if (Time.Unscaled < nextCheck)
            return;

        nextCheck = Time.Unscaled + CheckSeconds;
        var needsAttention = CloudAccountSettings.NeedsAttention;
        if (needsAttention && badge is null)
            (badge = Kit.Alert(Object)).Text = "!";

        badge?.Object.SetActive(needsAttention);
    }
}
