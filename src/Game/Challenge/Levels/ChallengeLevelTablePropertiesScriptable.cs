namespace Quenmarsh.Vellacor.Endless;

/// <summary>One challenge level, as written in its file in <c>assets/data/challenge</c>.</summary>
public sealed class ChallengeLevelTablePropertiesScriptable
{
    /// <summary>The hardness for progress and unlock rules.</summary>
    public LevelHardnessEnum LevelHardness;

    /// <summary>The hardness that the player is shown.</summary>
    public LevelHardnessEnum LevelHardnessForVisual;

    /// <summary>Identifies the level outside the game. It never changes once the level has shipped.</summary>
    public int UniqueID;

    /// <summary>The coin number from which the level is unlocked. The calendar ignores it.</summary>
    public int UnlockLevel;

    /// <summary>For epic levels: how many hard ones must be completed first.</summary>
    public int CompleteHardLevelToUnlock;

    public int UnlockMoneyAmount;

    /// <summary>Gold for a completion; only paid while the calendar is off.</summary>
    public int MoneyRewardAmount;

    public int LevelThemeValue = 1;
    public int SlotCount = TableController.MostSlots;
    public bool DealFeatureActive;
    public bool MergeFeatureActive;
    public bool ShuffleFeatureActive;

    /// <summary>Whether <see cref="MoveLeft"/> applies.</summary>
    public bool MovementCounter;

    /// <summary>Whether <see cref="TimeLeft"/> applies.</summary>
    public bool TimeCounter;

    /// <summary>The level is won by merging the coin of the first target.</summary>
    public bool TargetFeatureActive;

    /// <summary>Full slots clear by themselves, and the level is won when no coin is left.</summary>
    public bool ClearTable;

    public int MoveLeft;

    /// <summary>In seconds.</summary>
    public float TimeLeft;

    public List<Target> TargetList = [];
    public List<SlotScriptable> SlotInitialValues = [];

    /// <summary>Steps that win the level, for tests and tools: "0>3 2>1 merge", with slots counted from 0.</summary>
    public string Solution = "";
}
