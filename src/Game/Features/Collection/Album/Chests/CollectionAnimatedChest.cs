/*
 * Shows a chest as one picture whose art is swapped to open the lid. Setup chooses the chest and
 * shows it closed; Open rattles it, steps through the frames, then turns on the rays and sparkles
 * and calls OnSpawnRewards. Call Setup before each Open, since only Setup hides the rays again.
 */
namespace Quenmarsh.Collection;

/// <summary>A large chest that rattles and springs open.</summary>
public sealed class CollectionAnimatedChest : Component
{
    const float Width = 520;
    const float RattleSeconds = 0.5f;
    const float FrameSeconds = 0.06f;
    const int Frames = 3;

    Picture chest = null!;
    Picture rays = null!;
    Particles sparkles = null!;
    TrunkArt art = new(Width, CollectionChestData.GrandPrize);

    /// <summary>Called at the moment the lid is open.</summary>
    public Action? OnSpawnRewards { get; set; }

    /// <summary>Shows a chest, closed.</summary>
    public void Setup(CollectionChestData data)
    {
        art = new TrunkArt(Width, data);
        rays.Object.SetActive(false);
        OnSpriteFrame(0);
        // Asks for all four stages ahead of time, closed one included, so they need not wait until
        // the lid moves.
        Screen.PaintSoon(Enumerable.Range(0, Frames + 1).Select(FrameArt));
    }

    public void OnSpriteFrame(int frameIndex) => chest.Art = FrameArt(frameIndex);

    public void Open()
    {
        var opening = new TweenRow(this).Append(chest.PunchAngles(new Vector3(0, 0, 7), RattleSeconds, vibrations: 14));
        // Frames 1 to 3 are held for 0.06 s each, so the rewards come 0.18 s after the rattle
        // ends.
        foreach (var frame in Enumerable.Range(1, Frames))
            opening.Call(() => OnSpriteFrame(frame)).Interval(FrameSeconds);

        opening.OnComplete(SpawnRewards).UntilHidden();
    }

    protected override void BuildLook()
    {
        Object.Add<UnclippedContent>();
        Kit.Glow(this, 520, Palette.Purple.Fade(0.7f), 0.15f);
        rays = Kit.Rays(this, Palette.Gold, 820, 0.55f, 16);
        chest = Kit.Picture(this, art);
        sparkles = Particles.Add(Object, Effects.Sparkles, new Vector3(0, 80, 0));
    }

    /// <summary>
    /// The cast keeps the fraction: frame 1 gives a third and frame 3 gives 1, where integer
    /// division would give 0 until the last frame.
    /// </summary>
    Art FrameArt(int frameIndex) => art with { Opening = (float)frameIndex / Frames };

    void SpawnRewards()
    {
        rays.Object.SetActive(true);
        sparkles.Restart();
        chest.Beat();
        OnSpawnRewards?.Invoke();
    }
}
