/*
 * Sends an analytics event when the assignment differs from the last one sent. ReportAssignment
 * chooses the applied key and builds a context from RuntimeDebugState, which must already hold the
 * decision; SendIfNew then compares it with lastSent, builds the payload and sends it. Exceptions
 * on that path are logged and not passed on, so the campaign flow continues.
 */
using Quenmarsh.Vellacor.Endless.Ads;

namespace Quenmarsh.Vellacor.Endless.Segmentation;

/// <summary>Reports each new assignment once.</summary>
partial class CampaignAdSetRuntimeObserver
{
    const string AssignmentEvent = "AdsManager_ES";

    /// <summary>
    /// Only the latest assignment is remembered, so going from A to B and back to A sends three
    /// events.
    /// </summary>
    CampaignAdSetAssignedEventContext? lastSent;

    void ReportAssignment(RemoteConfigData config, RemoteAdSettingsProfileSO? profile, string source)
    {
        var appliedKey = string.IsNullOrWhiteSpace(config.RuntimeAppliedAdSetKey) ? RuntimeDebugState.AppliedSetKey : config.RuntimeAppliedAdSetKey;
        // Leaving here doesn't touch lastSent, so the same assignment can still be reported by a
        // later call.
        if (EventManager.Instance is null || appliedKey == "")
            return;

        try
        {
            var isRvBased = false;
            // With a null profile both flags are false. isResolved separates a known "not RV
            // based" from an unknown one.
            var isResolved = profile?.TryResolveIsRVBased(appliedKey, out isRvBased) == true;
            SendIfNew(CampaignAdSetAssignedEventContext.From(RuntimeDebugState, appliedKey, source, isRvBased, isResolved));
        }
        catch (Exception error)
        {
            AdsLog.Outcome(false, $"{Tag} AdsManager event gonderilemedi", $"hata={error.Message} | sonraki_adim=campaign_akisi_devam");
        }
    }

    void SendIfNew(CampaignAdSetAssignedEventContext assigned)
    {
        var summary = $"source={assigned.ReevaluateSource} | CampaignSegment={assigned.CampaignSegment} | AppliedAdSetKey={assigned.AppliedAdSetKey}"
            + $" | FinalSetKey={assigned.FinalSetKey} | ResolutionSource={assigned.ResolutionSource}";
        if (assigned.IsSameAssignment(lastSent))
        {
            AdsLog.Warning($"{Tag} {AssignmentEvent} atlandı | reason=duplicate_state | {summary}"
                + $" | RuleIndex={assigned.RuleIndex} | IAPState={assigned.CurrentIAPState}");
            return;
        }

        var payload = CreatePayload(assigned);
        AdsLog.Success($"{Tag} {AssignmentEvent} gönderiliyor | {summary} | Reason={RuntimeDebugState.Reason} | RuleGroupSource={assigned.RuleGroupSource}"
            + $" | RuleGroupKey={assigned.RuleGroupKey} | RuleIndex={assigned.RuleIndex} | RuleMode={assigned.RuleMode}"
            + $" | CurrentIAPState={assigned.CurrentIAPState} | ReevaluateSource={assigned.ReevaluateSource}");
        AdsReports.Send(AssignmentEvent, payload);
        // Set only after Send returns, so an assignment whose sending throws is tried again on the
        // next report.
        lastSent = assigned;
    }

    static EventData CreatePayload(CampaignAdSetAssignedEventContext assigned)
    {
        try
        {
            return AdsReports.WithFixedFields(assigned.ToPayload(), assigned);
        }
        catch (Exception error)
        {
            AdsLog.Outcome(false, $"{Tag} {AssignmentEvent} fixed alanlari eklenemedi", $"hata={error.Message} | sonraki_adim=custom_payload_ile_devam");
            // Builds a new payload, because the failed call may have left the first one partly
            // filled.
            return assigned.ToPayload();
        }
    }
}
