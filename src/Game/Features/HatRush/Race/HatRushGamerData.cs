namespace Quenmarsh.Vellacor.Endless.HatRush;

/// <summary>One racer of the stored roster.</summary>
public sealed class HatRushGamerData
{
    public HatRushPlayerType hatRushPlayerType;
    public string Name = "";
    public float Score;
    public int Rank;
    public HatRushOpponentCurveType hatRushOpponentCurveType;
    public int avatarID;
    public int frameID;
    public int badgeId;
    public int nameStyleId;

    /// <summary>Levels won in a row.</summary>
    public int series;

    public static bool IsPlayer(HatRushGamerData racer) => racer.hatRushPlayerType == HatRushPlayerType.Player;
}

public enum HatRushPlayerType { Opponent, Player }

/// <summary>The stored form of the roster, in order of rank.</summary>
public sealed class HatRushGamerDataListWrapper
{
    public List<HatRushGamerData> gamerDatas = [];

    /// <summary>Empty, or a full field with exactly one player.</summary>
    public bool IsValid() => gamerDatas is [] || (gamerDatas is { Count: HatRushController.RacerCount }
        && gamerDatas.TrueForAll(static racer => racer is { Name: not null, Score: >= 0 and <= int.MaxValue, Rank: >= 0 })
        && gamerDatas.Count(HatRushGamerData.IsPlayer) == 1);
}
