/*
 * Decides from which stage each kind of special coin may be dealt, and announces its unlock once
 * per player. WhenCreated works out the activation stage, either from the difficulty engine or
 * from the kind's balance and the tutorial schedule. Later, a reached checkpoint or the start of
 * game initialization passes the current stage to ActivateAt, which calls ActivateInGameElement
 * once the stage is high enough. The sealed subclasses supply the balance, the saved flag and any
 * exceptions to the shared rules. IsActivated gives the final answer, in which a free pass
 * overrules the unlock.
 */
using Quenmarsh.Vellacor.Endless.DDASystem.DDASettings;
using ElementEvents = Quenmarsh.Vellacor.Endless.GameEventManagerInGameElements.EventTypes;

namespace Quenmarsh.Vellacor.Endless;

/// <summary>Unlocks one kind of special coin when the player reaches its stage, and tells the deal whether it may be dealt.</summary>
public abstract class InGameElementActivationController(DDAInGameElementType element, DDA_FreePassType freePass, ElementEvents unlockedEvent)
    : Component
{
    /// <summary>
    /// Stays -1 when the element is switched off and the difficulty engine isn't used; ActivateAt
    /// rejects that just as it rejects 0.
    /// </summary>
    int activationStage = -1;
    /// <summary>
    /// Nothing here sets this back to false, so a kind stays active for the life of the component.
    /// </summary>
    bool isActive;

    /// <summary>
    /// A missing remote configuration counts as no difficulty engine.
    /// </summary>
    protected static bool UsesDifficulty => GlobalVariables.RemoteConfigRecord is { DDAVersion: not 0 };

    protected abstract VudoBalanceController Balance { get; }

    protected virtual bool IsSwitchedOn => GlobalVariables.RemoteConfigRecord is { IngameElementDeal: true };

    protected virtual bool CanAnnounceUnlock => true;

    protected virtual int StageAtLevelStart => GetSetPlayerDataValues.GetCheckPointRealStage();

    /// <summary>The level from which the coin is dealt; 0 or less means never.</summary>
    public int GetActivationStage() => activationStage;

    /// <summary>
    /// Doesn't unlock anything by itself: the new stage is compared at the next checkpoint or game
    /// initialization.
    /// </summary>
    public void SetActivationStage(int stage) => activationStage = stage;

    /// <summary>A free pass of the difficulty engine decides before the unlock does.</summary>
    public bool IsActivated() =>
        DDAController.ActiveConfig is { } config && config.TryGetFreePassVudoDealActivation(freePass, out var isEnabled) ? isEnabled : isActive;

    /// <summary>
    /// The engine's activation stages are compared with the real stage, the others with the
    /// checkpoint stage.
    /// </summary>
    public void CheckActivationConditions(LevelUpEParams checkpoint) =>
        ActivateAt(UsesDifficulty ? checkpoint.CheckPointRealStage : checkpoint.CheckPointStage);

    public void ActivateInGameElement()
    {
        if (!IsSwitchedOn)
            return;

        // Set before the announcement is checked, so the coin can be dealt even when the unlock
        // can't be announced yet.
        isActive = true;
        // The ref points at the player's own field, so setting it below changes the player data
        // and not a local copy.
        ref var isUnlocked = ref UnlockedFlag(GlobalVariables.GameData.Player);
        if (isUnlocked || !CanAnnounceUnlock)
            return;

        isUnlocked = true;
        unlockedEvent.Raise();
    }

    /// <summary>The saved flag that makes the unlock event fire once per player.</summary>
    protected abstract ref bool UnlockedFlag(PlayerData player);

    protected override void WhenCreated()
    {
        // With the engine, a missing resolver, a missing checkpoint or a switched-off element
        // gives 0, which means never.
        if (UsesDifficulty)
            activationStage = IsSwitchedOn ? DDAResolver.Instance?.GetFirstInGameElementActivationCheckpoint(element) ?? 0 : 0;
        else if (IsSwitchedOn)
            activationStage = LevelStartingAt(Balance.GetFirstActivationRealStage());
    }

    protected override void WhenActive()
    {
        this.Listen<LevelUpEParams>(EventTypes.CHECKPOINT_REACHED, CheckActivationConditions);
        this.Listen(EventTypes.GAME_INITIALIZATION_START, () => ActivateAt(StageAtLevelStart));
    }

    /// <summary>The level that starts at a checkpoint stage; 0 if none does.</summary>
    static int LevelStartingAt(int stage) =>
        InGameElementTutorialSchedule.GetElementStageByLevel().FirstOrDefault(level => level.Value == stage).Key;

    void ActivateAt(int stage)
    {
        // With an activation stage of 12, stage 11 does nothing while 12 and later ones unlock.
        // The first test stops 0 and -1, which any stage would otherwise pass.
        if (activationStage > 0 && stage >= activationStage)
            ActivateInGameElement();
    }
}

/// <summary>Hidden coins don't depend on the element switch, and announce their unlock only from the second table on.</summary>
public sealed class HiddenVudoActivationController()
    : InGameElementActivationController(DDAInGameElementType.HiddenVudo, DDA_FreePassType.HiddenVudo, ElementEvents.HiddenVudoUnlocked)
{
    public static HiddenVudoActivationController? Instance => The<HiddenVudoActivationController>();

    protected override VudoBalanceController Balance => HiddenVudoBalanceController.Instance;

    protected override bool IsSwitchedOn => true;

    /// <summary>
    /// Until then the saved flag stays unset, so a later activation can still raise the event. No
    /// level data counts as not yet.
    /// </summary>
    protected override bool CanAnnounceUnlock => GlobalVariables.CurrentLevelData is { CurrentTableIndex: >= 2 };

    protected override ref bool UnlockedFlag(PlayerData player) => ref player.HiddenVudoUnlocked;
}

public sealed class RainbowVudoActivationController()
    : InGameElementActivationController(DDAInGameElementType.RainbowVudo, DDA_FreePassType.RainbowVudo, ElementEvents.RainbowVudoUnlocked)
{
    public static RainbowVudoActivationController? Instance => The<RainbowVudoActivationController>();

    protected override VudoBalanceController Balance => RainbowVudoBalanceController.Instance;

    /// <summary>
    /// Without the engine this reads the checkpoint stage, the same measure that
    /// CheckActivationConditions uses then.
    /// </summary>
    protected override int StageAtLevelStart => UsesDifficulty ? base.StageAtLevelStart : GetSetPlayerDataValues.GetCheckPointStage();

    protected override ref bool UnlockedFlag(PlayerData player) => ref player.RainbowVudoUnlocked;
}

public sealed class IcedVudoActivationController()
    : InGameElementActivationController(DDAInGameElementType.IcedVudo, DDA_FreePassType.IcedVudo, ElementEvents.IcedVudoUnlocked)
{
    public static IcedVudoActivationController? Instance => The<IcedVudoActivationController>();

    protected override VudoBalanceController Balance => IcedVudoBalanceController.Instance;

    protected override ref bool UnlockedFlag(PlayerData player) => ref player.IcedVudoUnlocked;
}

public sealed class StickedVudoActivationController()
    : InGameElementActivationController(DDAInGameElementType.StickedVudo, DDA_FreePassType.StickyVudo, ElementEvents.StickedVudoUnlocked)
{
    public static StickedVudoActivationController? Instance => The<StickedVudoActivationController>();

    protected override VudoBalanceController Balance => StickedVudoBalanceController.Instance;

    protected override ref bool UnlockedFlag(PlayerData player) => ref player.StickedVudoUnlocked;
}
