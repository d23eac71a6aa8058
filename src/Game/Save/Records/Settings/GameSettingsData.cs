/*
 * Holds the coin movement settings together with the enums they choose from.
 */
namespace Quenmarsh.Vellacor.Endless;

/// <summary>How coins move.</summary>
public sealed class GameSettingsData : BaseData
{
    /// <summary>
    /// Spiral is 2 in its enum, so without this initialiser the field would start as StartFromBack,
    /// which is 0.
    /// </summary>
    public VudoMovementType VudoMovementType = VudoMovementType.Spiral;
    public SpawnDecoratorType SpawnDecoratorType = SpawnDecoratorType.TransitionFromPoint;
    public float VudoTransitionDuration = 0.35f;

    public GameSettingsData() => CheckNewFields();
}

public enum VudoMovementType : byte { StartFromBack, StartFromFront, Spiral }

public enum SpawnDecoratorType : byte { ScaleUpAndDown, TransitionFromPoint }
