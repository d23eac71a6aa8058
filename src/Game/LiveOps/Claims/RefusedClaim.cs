namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The way out of a page whose reward can't be paid now, usually because the disk refuses: a cross, and the back button. The page must show
/// again on the next visit home.
/// </summary>
public sealed class RefusedClaim : Component, IBackPressed
{
    Action leave = null!;

    /// <summary>Shakes the claim button, which can be pressed again, and offers to leave until the page closes.</summary>
    /// <param name="leave">Closes the page, with those below it that have no way out.</param>
    public static void Show(QueuedPanel page, IPlaced claimButton, Action leave)
    {
        claimButton.Refuse();
        if (page.Object.GetInChildren<RefusedClaim>() is not null)
            return;

        var exit = page.Object.AddChild("Leave").Add<RefusedClaim>();
        exit.leave = leave;
        exit.Object.Transform.Fill();
        Kit.CloseButton(exit.Object, 92).At(964, 24).Clicked = leave;
        page.OnceInactive(exit.Object.Destroy);
    }

    public bool BackPressed()
    {
        leave();
        return true;
    }
}
