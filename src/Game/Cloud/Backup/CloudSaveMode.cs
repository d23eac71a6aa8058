namespace Quenmarsh.Vellacor.Endless.CloudSave;

/// <summary>How much of a snapshot the cloud copy keeps.</summary>
public enum CloudSaveMode { Full, ProgressAndLongTerm, LevelCoinsAndPurchases }
