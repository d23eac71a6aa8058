namespace Quenmarsh.Vellacor.Endless;

/// <summary>A claim record in the main save. Implement it explicitly, over the record's own field.</summary>
public interface IClaim
{
    bool Applied { get; set; }

    /// <summary>While it waits or is being paid, no other feature begins a claim. False for a feature with a guard of its own.</summary>
    bool SharesGuard => true;

    /// <summary>Recorded, but not paid yet.</summary>
    bool IsPending => !Applied;

    /// <summary>Nothing will be done with it any more, so it can be forgotten after years.</summary>
    bool IsFinished => Applied;

    /// <summary>The delivery ids of its card packs.</summary>
    IEnumerable<string> PackIds => [];
}

/// <param name="LogPrefix">The log line of an interrupted claim, before the error's type name.</param>
/// <param name="Interrupted">The reason that blocks saving after a failure; it must end in "Interrupted".</param>
public sealed record ClaimLabels(string Prepared, string Applied, string Interrupted, string LogPrefix);

/// <summary>
/// Pays a feature's claims exactly once: guard, save the records, pay, mark them, save again. If the disk refuses the first save, nothing is
/// paid. If it refuses a later one, the paid claims wait until it is written. Either way play goes on. Only a payment that breaks off halfway
/// stops saving and asks for a restart, after which <see cref="RecoverPending"/> finishes the claims. Subclasses hold no state.
/// </summary>
public abstract class ClaimFlow<T> where T : class, IClaim
{
    protected abstract ClaimLabels Labels { get; }

    /// <summary>
    /// What the last delivery has paid, or found paid but never shown. An old receipt that was only finished again isn't among them.
    /// </summary>
    public IReadOnlyList<T> Unseen { get; private set; } = [];

    /// <summary>The feature's list in the main save, created if missing.</summary>
    protected abstract List<T> Records { get; }

    /// <summary>Records a new claim and delivers it. Returns false, recording nothing, if it can't be taken now or was taken before.</summary>
    public bool TryClaim(T claim) => TryClaimAll([claim]);

    /// <summary>
    /// Claims several rewards with one save before and one after. If one of them can't be taken, none is. A record that is already in the
    /// main save is delivered as it stands.
    /// </summary>
    public bool TryClaimAll(IReadOnlyList<T> claims)
    {
        if (!RecoverPending() || RewardClaimGuard.HasPendingClaim)
            return RewardClaimGuard.Refuse(typeof(T).Name);

        var added = claims.Except(Records).ToList();
        if (!added.TrueForAll(claim => CanPay(claim) && !Records.Exists(known => IsSame(known, claim)) && added.Find(other => IsSame(other, claim)) == claim))
            return RewardClaimGuard.Refuse(typeof(T).Name, "it was taken before, or what it pays can't be taken yet");

        Records.AddRange(added);
        if (TryDeliverAll(claims))
            return true;

        // An applied claim stays, as only the feature's own state is missing.
        if (SaveLoadController.Instance is { RequiresApplicationRestart: false } && Records.RemoveAll(claim => !claim.Applied && added.Contains(claim)) > 0)
            UnsavedNotice.Explain();

        return false;
    }

    /// <inheritdoc cref="TryDeliverAll"/>
    public bool TryDeliver(T claim) => TryDeliverAll([claim]);

    /// <summary>Pays recorded claims unless they are applied, then finishes them.</summary>
    public bool TryDeliverAll(IReadOnlyList<T> claims)
    {
        var unpaid = claims.Where(static claim => !claim.Applied).Distinct().ToList();
        if (!RewardClaimGuard.CanDeliver || !unpaid.TrueForAll(CanPay))
            return false;

        if (claims.Count == 0)
            return true;

        if (!Guarded(() => Check(claims)) || (unpaid.Count > 0 && !TryWrite(() => Save(Labels.Prepared))))
            return false;

        if (!Guarded(() => unpaid.ForEach(Apply)) || !TrySavePaid())
            return false;

        var isFinished = false;
        if (TryWrite(() => isFinished = TryFinishAll([.. claims.Where(claim => !IsFinished(claim))])))
        {
            if (isFinished)
                Unseen = [.. claims.Where(claim => UnseenClaims.Take(IdOf(claim)))];

            return isFinished;
        }

        if (SaveLoadController.IsGameDataReady)
            SaveLoadController.Instance!.PutOffClaim();

        return false;
    }

    /// <summary>Delivers every unfinished claim that can be paid now. Returns true if none is left.</summary>
    public bool RecoverPending()
    {
        if (!RewardClaimGuard.CanDeliver)
            return false;

        var pending = FindPending();
        var payable = pending.FindAll(claim => claim.Applied || CanPay(claim));
        if (!TryDeliverAll(payable))
            return false;

        if (payable.Count > 0 && Unseen.Count > 0)
            OnRecovered(Unseen);

        return payable.Count == pending.Count;
    }

    /// <summary>The records that recovery has to deliver.</summary>
    public List<T> FindPending()
    {
        var pending = Records.FindAll(claim =>
            !claim.Applied || !IsFinished(claim) || (UnseenClaims.HasAny && UnseenClaims.IsPaidSinceStart(IdOf(claim))));

        // They were shown before the program ended, but after its last save.
        if (UnseenClaims.HasAny)
            Records.Except(pending).ToList().ForEach(claim => UnseenClaims.Take(IdOf(claim)));

        return pending;
    }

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
            SaveLoadController.Instance?.FailStartupPreparation(Labels.Interrupted, recoveryNeeded: true, error);
            NativePurchaseRecovery.Show();
            CustomLogger.Log(Labels.LogPrefix + error.GetType().Name, CustomLogger.Color.Yellow);
            return false;
        }
    }

    /// <summary>Runs steps that can be repeated. If the disk refuses to write them, it returns false and play goes on.</summary>
    public bool TryWrite(Action steps)
    {
        var isWritten = true;
        return Guarded(() =>
        {
            try
            {
                steps();
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                CustomLogger.Log($"{Labels.LogPrefix}the disk refuses: {error.Message}", CustomLogger.Color.Yellow);
                isWritten = false;
            }
        }) && isWritten;
    }

    /// <summary>True if both records stand for the same reward.</summary>
    protected abstract bool IsSame(T a, T b);

    /// <summary>Throws for a malformed record.</summary>
    protected abstract void Validate(T claim);

    /// <summary>What the claim pays, as its record holds it.</summary>
    protected abstract ClaimPayment PaymentOf(T claim);

    /// <summary>Changes further values of the main save together with the payment, such as a count of wins.</summary>
    protected virtual void CountPaid(T claim) { }

    /// <summary>False while the feature's own state (preferences) doesn't show the paid claim yet.</summary>
    protected virtual bool IsFinished(T claim) => true;

    /// <summary>Writes the paid claim into the feature's own state. Throws if that can't be saved.</summary>
    protected virtual void Finish(T claim) { }

    /// <summary>Reports and shows claims that recovery has finished, as the page that made them couldn't. Each comes once.</summary>
    protected virtual void OnRecovered(IReadOnlyList<T> claims) { }

    /// <summary>
    /// Finishes paid claims. Override it to write the feature's state once for all of them; false leaves them to the next recovery,
    /// without a restart.
    /// </summary>
    protected virtual bool TryFinishAll(IReadOnlyList<T> claims)
    {
        foreach (var claim in claims)
            Finish(claim);

        return true;
    }

    bool TrySavePaid()
    {
        var isSaved = false;
        return Guarded(() => isSaved = SaveLoadController.Instance!.TrySavePaidReward(Labels.Applied)) && isSaved;
    }

    static void Save(string operation) => SaveLoadController.Instance!.SaveRewardData(operation);

    string IdOf(T claim) => PaymentOf(claim).Id;

    bool CanPay(T claim) => PaymentOf(claim).IsReady;

    void Check(IReadOnlyList<T> claims)
    {
        foreach (var claim in claims)
            Validate(claim);
    }

    void Apply(T claim) => GrantInProgress.Run(claim, () =>
    {
        PaymentOf(claim).Pay();
        CountPaid(claim);
        claim.Applied = true;
        UnseenClaims.Add(IdOf(claim));
    });
}
