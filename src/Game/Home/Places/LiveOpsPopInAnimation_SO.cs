namespace Quenmarsh.Vellacor.Endless;

/// <summary>The token pictures and timings of <see cref="LiveOpsPopInAnimation"/>. Times are in seconds.</summary>
public sealed class LiveOpsPopInAnimation_SO
{
    public List<LiveOpsPopSprite> Sprites = [];
    public float SpawnSpreadX = 25;
    public float SpawnSpreadY = 25;
    public float HorizontalStartOffset = 150;
    public float PopInDuration = 0.25f;
    public float JumpDuration = 0.25f;
    public float FadeDuration = 0.25f;
    public float PopOutDuration = 0.25f;
    public float DelayBetweenItems = 0.25f;
    public float DelayBeforeJump = 0.25f;

    public static void Test() => MainPageEventPipelineManager.Instance?.TestLiveOpsPops();

    public Art? GetSprite(string key) =>
        Sprites.Find(token => token.Key == key) is { Sprite.Length: > 0 } token ? new IconArt(token.Sprite, token.Size) : null;
}

public sealed class LiveOpsPopSprite
{
    public string Key = "";

    /// <summary>The name of an icon file.</summary>
    public string Sprite = "";

    /// <summary>The size at scale 1.</summary>
    public float Size = 200;
}
