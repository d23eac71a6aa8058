namespace Composition;

/// <summary>Values for <see cref="OrderAttribute"/>: lower ones get every callback first. Everything else runs at 0, in scene order.</summary>
public static class ExecutionOrder
{
    public const int Application = -1100;
    public const int Buses = -1000;
    public const int Save = -950;
    public const int GameState = -900;
    public const int PopupQueue = -800;
    public const int Wallet = -700;
    public const int Level = -500;
}
