namespace Quenmarsh.MergeCombo;

/// <summary>The racers of the combo rush, stored as JSON under "MergeCombo_MergeComboRacerDatas".</summary>
public sealed class MergeComboRacerDatas
{
    public List<MergeComboRacerData> RacerDatas = [];
}

public sealed class MergeComboRacerData
{
    public string RacerName = "";
    public int RacerPoint;
    public bool IsPlayer;
    public int avatarID;
    public int frameID;
    public int badgeID;
    public int nameStyleID;
}
