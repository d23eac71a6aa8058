namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The way out of a page whose reward can't be paid now, usually because the disk refuses: a cross, and the back button. The page must show
/// again on the next visit home.
/// </summary>
public sealed class RefusedClaim : Component, IBackPressed
{
    Action leave = null!;
    Func<bool>? isPaid;

    /// <summary>Shakes the claim button, which can be pressed again, and offers to leave until the page closes.</summary>
    /// <param name="leave">Closes the page, with those below it that have no way out.</param>
    /// <param name="isPaid">
    /// True once recovery has finished the claim, as the disk may refuse only what follows the payment. Then the page closes by itself. Not
    /// needed if its button goes on without a reward, too.
    /// </param>
    public static void Show(QueuedPanel page, IPlaced claimButton, Action leave, Func<bool>? isPaid = null)
    {
        claimButton.Refuse();
        if (page.Object.GetInChildren<RefusedClaim>() is not null)
            return;

        var exit = page.Object.AddChild("Leave").Add<RefusedClaim>();
        (exit.leave, exit.isPaid) = (leave, isPaid);
        exit.Object.Transform.Fill();
        Kit.CloseButton(exit.Object, 92).At(964, 24).Clicked = leave;
        page.OnceInactive(exit.Object.Destroy);
    }

    public bool BackPressed()
    {
        leave();
        return true;
    }

    protected override void EachFrame()
    {
        if (isPaid?.Invoke() == true)
            leave();
    }
}
