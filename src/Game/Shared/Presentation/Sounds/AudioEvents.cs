namespace Quenmarsh.Vellacor.Endless;

// Payloads of the sound bus. Most events have none.

/// <summary>With <see cref="AudioEnum.Navigation"/>.</summary>
/// <param name="IsFeatureOpened">False for the button of a locked feature.</param>
public readonly record struct ButtonClickAudioEventData(ButtonAudioType Type, bool IsFeatureOpened = true);

/// <summary>The kind of button clicked. A button of a locked feature has a different sound.</summary>
public enum ButtonAudioType { Standard, LavaQuest, Race, HatRush, SkyQuest, ForestQuest, WinStreak, ComboRush, MissionCenter, SeasonPass }

public readonly record struct VudoTransferAudioEventData(int FromSlotIndex, int ToSlotIndex, float TransferAdditionalDuration, bool IsTargetSlotEmpty);

/// <summary>With <see cref="AudioEnum.LevelCompletedConfetti"/> and <see cref="AudioEnum.LevelWin"/>.</summary>
public readonly record struct ConfettiAudioEventData(int ConfettiExplosionCount, float DelayBetweenExplosions);

public readonly record struct HammerAnimaitonAudioEventData(float HammerMoveDuration, float HammerRotateDuration);

/// <summary>With <see cref="AudioEnum.LiveOpsPopInCreated"/> and <see cref="AudioEnum.LiveOpsPopInAdded"/>.</summary>
public readonly record struct LiveOpsPopInAudioEventData(float PopsCount, float DelayForeach, float SeqDuration);

/// <summary>With <see cref="AudioEnum.WinStreakBarIncrease"/> and <see cref="AudioEnum.ComboRushProgressionBarFill"/>.</summary>
public readonly record struct LiveOpsProgressionBarAudioEventData(float Duration, float Delay, Ease EaseType);

/// <summary>With <see cref="AudioEnum.LevelEndVudoRemove"/>, which repeats until stopped.</summary>
public readonly record struct TableEndAudioEventData(bool Start);

/// <summary>With <see cref="AudioEnum.StopPlayingSoundEffect"/>.</summary>
public readonly record struct StopSoundEffectEventData(IReadOnlyList<AudioEnum> Types);

public readonly record struct MoneySpawnAudioEventData(bool IsHomePage);

public readonly record struct ChestOpenAudioEventData(float Delay);

public readonly record struct CollectionCardMovementAudioEventData(float Delay);

/// <summary>The player switched sound effects on or off.</summary>
public sealed record ActivationSoundEventParameters(bool Value);

/// <summary>The player switched the music on or off.</summary>
public sealed record ActivationMusicEventParameters(bool Value);
