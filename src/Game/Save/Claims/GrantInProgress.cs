namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The claim that is being paid right now. Until it is through nothing else is paid and nothing is saved,
/// for half a payment must never reach the disk.
/// </summary>
public static class GrantInProgress
{
    /// <summary>The claim being paid; none at all other times.</summary>
    public static object? Claim { get; private set; }

    /// <summary>Pays a claim. When <paramref name="pay"/> fails, its error reaches the caller and the way is free again.</summary>
    public static void Run(object claim, Action pay)
    {
        if (Claim is not null)
            throw new InvalidOperationException($"A {Claim.GetType().Name} is being paid already.");

        Claim = claim;
        try
        {
            pay();
        }
        finally
        {
            Claim = null;
        }
    }
}
