namespace Quenmarsh.Vellacor.Endless;

/// <summary>A claim record in the main save. Implement it explicitly, over the record's own field.</summary>
public interface IClaim
{
    bool Applied { get; set; }
}

/// <param name="LogPrefix">The log line of an interrupted claim, before the error's type name.</param>
/// <param name="Interrupted">The reason that blocks saving after a failure; it must end in "Interrupted".</param>
public sealed record ClaimLabels(string Prepared, string Applied, string Interrupted, string LogPrefix);

/// <summary>
/// Pays a feature's claims exactly once: guard, save the record, pay, mark it, save again. A failure on the way stops saving and asks
/// for a restart, after which <see cref="RecoverPending"/> finishes the claim. Subclasses hold no state.
/// </summary>
public abstract class ClaimFlow<T> where T : class, IClaim
{
    protected abstract ClaimLabels Labels { get; }

    /// <summary>The feature's list in the main save, created if missing.</summary>
    protected abstract List<T> Records { get; }

    /// <summary>Records a new claim and delivers it. Returns false, recording nothing, if it can't be taken now or was taken before.</summary>
    public bool TryClaim(T claim)
    {
        if (!RecoverPending() || RewardClaimGuard.HasPendingClaim || Records.Exists(known => IsSame(known, claim)) || !CanPay(claim))
            return false;

        Records.Add(claim);
        return TryDeliver(claim);
    }

    /// <summary>Pays a recorded claim unless it is applied, then finishes it.</summary>
    public bool TryDeliver(T claim)
    {
        if (!RewardClaimGuard.CanDeliver || (!claim.Applied && !CanPay(claim)))
            return false;

        return Guarded(() =>
        {
            Validate(claim);
            if (!claim.Applied)
                Apply(claim);

            SaveLoadController.Instance!.SaveRewardData(Labels.Applied);
            if (!IsFinished(claim))
                Finish(claim);
        });
    }

    /// <summary>Delivers every unfinished claim in order. Returns true if none is left.</summary>
    public bool RecoverPending() =>
        RewardClaimGuard.CanDeliver && Records.ToList().TrueForAll(claim => (claim.Applied && IsFinished(claim)) || TryDeliver(claim));

    /// <summary>Runs further steps of a claim with the same failure handling. Returns false if they threw.</summary>
    public bool Guarded(Action steps)
    {
        try
        {
            steps();
            return true;
        }
        catch (Exception error)
        {
            SaveLoadController.Instance?.FailStartupPreparation(Labels.Interrupted, recoveryNeeded: true);
            NativePurchaseRecovery.Show();
            CustomLogger.Log(Labels.LogPrefix + error.GetType().Name, CustomLogger.Color.Yellow);
            return false;
        }
    }

    /// <summary>True if both records stand for the same reward.</summary>
    protected abstract bool IsSame(T a, T b);

    /// <summary>Throws for a malformed record.</summary>
    protected abstract void Validate(T claim);

    /// <summary>Grants the reward. Whatever it changes outside the main save must be safe to repeat.</summary>
    protected abstract void Pay(T claim);

    /// <summary>False while something that the payment needs isn't ready.</summary>
    protected virtual bool CanPay(T claim) => true;

    /// <summary>False while the feature's own state (preferences) doesn't show the paid claim yet.</summary>
    protected virtual bool IsFinished(T claim) => true;

    /// <summary>Writes the paid claim into the feature's own state. Throws if that can't be saved.</summary>
    protected virtual void Finish(T claim) { }

    void Apply(T claim)
    {
        SaveLoadController.Instance!.SaveRewardData(Labels.Prepared);
        GrantInProgress.Run(claim, () =>
        {
            Pay(claim);
            claim.Applied = true;
        });
    }
}
