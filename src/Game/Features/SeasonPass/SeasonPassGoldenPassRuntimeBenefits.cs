namespace Quenmarsh.SeasonPass;

/// <summary>The golden pass's profile items and hearts. Nothing grants them yet.</summary>
[StandIn("season pass")]
public static class SeasonPassGoldenPassRuntimeBenefits
{
    public static void RevokeProfileCosmeticsAndSyncHearts() { }
}
