namespace UiKit;

/// <summary>What is special about a coin, apart from its value.</summary>
public enum CoinKind { Plain, Hidden, Iced, Rainbow, Tied, Bomb, Key, Lock, OpenShutter, ClosedShutter }
