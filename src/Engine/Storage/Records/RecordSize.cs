namespace Engine;

/// <summary>How many bytes, objects and texts a record takes.</summary>
sealed record RecordSize(int Bytes, int Objects, int Texts);
