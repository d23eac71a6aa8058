/*
 * Turns the wheel's events into mission reports and "Spin_ES" custom events. The step, mission and
 * attempt numbers live in SaveLoadLiveOps and are read afresh for each report, so the handlers
 * send first and change the counters last. Each claimed prize raises the step, and the claim that
 * leaves no spins also completes the mission and moves on to the next.
 */
using SpinEvents = Quenmarsh.Vellacor.Endless.GameEventManagerSpin.EventTypes;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Reports each day of spinning as a mission, and every step as a custom event.</summary>
public sealed class SpinEventListener : Component
{
    const string MissionName = "spin";
    const MissionsEventManager.LiveOpsMissionTypes Mission = MissionsEventManager.LiveOpsMissionTypes.spin;

    readonly SaveLoadLiveOps counters = new();

    int StepId => counters.GetStepId(Mission);

    int MissionId => counters.GetMissionId(Mission);

    int Attempt => counters.GetAttemptId(Mission);

    /// <summary>
    /// Built anew at each read, so it holds the step of that moment. A stored copy would go stale
    /// after the first claim.
    /// </summary>
    EventData MissionData => new() { ["live_ops_data"] = new EventData { ["step"] = StepId } };

    /// <summary>What every other event carries.</summary>
    public static void AddFixedFields(EventData data)
    {
        // TryAdd keeps a value that the event has already set under the same key.
        data.TryAdd("SpinStep", SpinController.Instance?.SpinStep ?? 0);
        data.TryAdd("SpinTotal", GetSetPlayerDataValues.GetSpinTotalCount());
    }

    protected override void WhenActive()
    {
        this.Listen(SpinEvents.SpinStarted, OnSpinStarted);
        this.Listen(SpinEvents.SpinOpened, () => Send("Clicked"));
        this.Listen<SpinEventParamaters>(SpinEvents.SpinCompleted, OnSpinCompleted);
        this.Listen(SpinEvents.SpinClosed, () => Send("Closed"));
        this.Listen(SpinEvents.SpinAbandoned, () => Send("Abandoned"));
        this.Listen<SpinEventParamaters>(SpinEvents.SpinFilled, OnSpinFilled);
    }

    /// <summary>
    /// Money is reported as soft currency under the name vudo. Prizes with a Product, and skipit,
    /// are reported as items. For any other prize the product stays empty, but the reward is still
    /// sent.
    /// </summary>
    static VrelStudios.Reward RewardOf(SpinItemInject prize)
    {
        var product = new VrelStudios.Product();
        var reward = prize.ToReward();
        if (reward.Item == ItemName.money)
            product.AddVirtualCurrency(new VrelStudios.VirtualCurrency(nameof(ItemName.vudo), nameof(ItemType.soft), reward.Amount));
        else if (reward.Product is not null || reward.Item == ItemName.skipit)
            product.AddItem(reward.Item.ToString(), VrelCustomEvent.GetEconomyObjectItemType(reward.Item), reward.Amount);

        return new VrelStudios.Reward(product);
    }

    /// <summary>
    /// MarkIntroduced raises this event only while the wheel is not yet introduced, and just before
    /// SpinOpened, so "Started" goes out ahead of "Clicked".
    /// </summary>
    void OnSpinStarted()
    {
        MissionsEventManager.Instance?.SendMissionStarted(MissionName, MissionId, Attempt, MissionData, MissionName);
        Send("Started");
    }

    void OnSpinCompleted(SpinEventParamaters spin)
    {
        MissionsEventManager.Instance?.SendMissionStep(MissionName, MissionId, Attempt, RewardOf(spin.SpinItemData), MissionData, MissionName);
        Send("Completed", spin.SpinItemData);
        // Raised after both reports, so the first claim after a reset goes out as step 0 and the
        // second as step 1.
        counters.SetStepId(Mission, StepId + 1);
    }

    /// <summary>
    /// GiveRealReward raises SpinFilled after SpinCompleted for the same prize, so the step already
    /// counts it. Five claims from step 0 report "Completed" with 0 to 4, then "Filled" with 5.
    /// </summary>
    void OnSpinFilled(SpinEventParamaters spin)
    {
        MissionsEventManager.Instance?.SendMissionCompleted(MissionName, MissionId, Attempt, RewardOf(spin.SpinItemData), MissionData, MissionName);
        Send("Filled");
        // Stores the finished mission's id, so it has to come before the increase.
        counters.SetLastMissionId(Mission, MissionId);
        counters.IncreaseMissionId(Mission);
        counters.SetStepId(Mission, 0);
        counters.ResetAttempt(Mission);
    }

    void Send(string type, SpinItemInject? prize = null)
    {
        var data = new EventData { ["StepId"] = StepId, ["MissionId"] = MissionId, ["AttemptNum"] = Attempt };
        if (prize is not null)
            (data["ItemType"], data["ItemCount"]) = (prize.SpinItemtype.ToString(), prize.Amount);

        data["Type"] = type;
        EventManager.Instance?.SendCustomEvent("Spin_ES", data, sendVrel: true);
    }
}
