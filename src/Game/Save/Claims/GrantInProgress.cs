namespace Quenmarsh.Vellacor.Endless;

/// <summary>
/// The claim being applied right now. Meanwhile no other claim is paid and no save is written, so that half a payment never reaches the
/// disk.
/// </summary>
public static class GrantInProgress
{
    /// <summary>The claim being paid; none at all other times.</summary>
    public static object? Claim { get; private set; }

    /// <summary>Applies a claim. An exception from <paramref name="pay"/> reaches the caller and releases the guard.</summary>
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
