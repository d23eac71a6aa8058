namespace MissionCenter.Controllers;

/// <summary>The missions and chests of one kind of mission week.</summary>
public sealed class MissionEventSetupData
{
    public bool IsActive = true;
    public int UnlockLevel = 40;
}
