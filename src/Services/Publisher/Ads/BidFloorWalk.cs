namespace VrelStudios;

/// <summary>Moves the price floor of one bid-optimised ad unit up after fills and down after refusals.</summary>
public sealed class BidFloorWalk(Func<BidTuningAdTypeConfig> coefficients)
{
    const double SafetySmoothing = 0.2;
    const double MaxDownCoef = 0.99;
    const double MinFloor = 0.001;

    bool wasRefusedAboveCeiling;

    /// <summary>The floor of the next load.</summary>
    public double AttemptFloor { get; private set; }

    /// <summary>The smoothed revenue of the standard unit; 0 until it has reported one.</summary>
    public double SafetyFloor { get; private set; }

    public double LastClearedFloor { get; private set; }

    /// <summary>The floor fell to the safety floor; nothing is loaded until the standard unit reports a revenue again.</summary>
    public bool IsPaused { get; private set; }

    public bool IsActive => SafetyFloor > 0 && !IsPaused;

    double Ceiling => Math.Max(coefficients().UpCoef * SafetyFloor, SafetyFloor);

    double Down => Math.Min(coefficients().DownCoef, MaxDownCoef);

    public static bool IsNoFill(int errorCode) => errorCode is 204 or -5001;

    public void RecordStandardRevenue(double revenue)
    {
        if (!(revenue > 0))
        {
            VrelLog.LogWarning($"[VAD][BidTuning] Ignoring the standard revenue {revenue}.");
            return;
        }

        var wasActive = IsActive;
        SafetyFloor = SafetyFloor > 0 ? SafetyFloor + SafetySmoothing * (revenue - SafetyFloor) : revenue;
        (wasRefusedAboveCeiling, IsPaused) = (false, false);
        if (!wasActive)
            AttemptFloor = Ceiling;
    }

    public void RecordFill(double revenue)
    {
        LastClearedFloor = AttemptFloor;
        if (SafetyFloor <= 0)
            VrelLog.LogWarning("[VAD][BidTuning] Fill without a safety floor; the floor stays.");
        else if (AttemptFloor < Ceiling)
            AttemptFloor = Ceiling;
        else if (revenue > 0 && !wasRefusedAboveCeiling)
            AttemptFloor = Math.Max(AttemptFloor, Math.Min(AttemptFloor / Down, revenue));
    }

    public void RecordLoadFailure(int errorCode)
    {
        if (!IsNoFill(errorCode))
            return;

        wasRefusedAboveCeiling |= AttemptFloor > Ceiling;
        AttemptFloor = Math.Max(Down * AttemptFloor, SafetyFloor > 0 ? SafetyFloor : MinFloor);
        IsPaused = SafetyFloor > 0 && AttemptFloor <= SafetyFloor;
    }
}
