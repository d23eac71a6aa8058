namespace Quenmarsh.Vellacor.Endless;

/// <summary>The challenge levels in the order of their list.</summary>
public sealed class ChallengeLevelData : BaseData
{
    public List<ChallengeLevelInfo> LevelDatas = [];
}
