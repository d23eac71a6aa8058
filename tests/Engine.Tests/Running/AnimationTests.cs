/*
 * Checks AnimationPlayer on a chest with three named timelines: one that ends, one that loops and
 * one that leads into the loop. PlayChest builds a fresh chest for each test and fills the fields,
 * so it has to run before they are read. Key values are offsets from the rest pose, so expected
 * heights are 100 plus the interpolated key.
 */
namespace Engine.Tests.Running;

public sealed class AnimationTests
{
    readonly List<string> log = [];
    SceneObject lid = null!;
    SceneObject heap = null!;
    AnimationPlayer chest = null!;

    /// <summary>A chest whose lid rests at a height of 100 and that hides a heap of coins.</summary>
    HeadlessGame PlayChest() => Stage.Play(_ =>
    {
        chest = Canvas.Add("page").Object.AddChild("chest").Add<AnimationPlayer>();
        lid = chest.Object.AddChild("lid");
        lid.Transform.LocalPosition = new Vector3(0, 100, 0);
        heap = chest.Object.AddChild("heap");
        heap.SetActive(false);

        // The calls are added out of time order, yet creak at 0 has to fire before sparkle at 0.5.
        chest["Open"] = new Timeline()
            .MoveY(lid, (0, 0), (0.5f, 50, Ease.Linear), (1, 60, Ease.Linear))
            .Turn(lid, (0, 0), (1, 90, Ease.Linear))
            .Show(heap, (0, 0), (0.5f, 1))
            .Call(0.5f, () => log.Add("sparkle"))
            .Call(0, () => log.Add("creak"));
        chest["Wobble"] = new Timeline().MoveY(lid, (0, 0), (0.1f, 4), (0.2f, 0)).Call(0.2f, () => log.Add("knock")).Loop();
        chest["Close"] = new Timeline().MoveY(lid, (0, 60), (0.5f, 0)).Then("Wobble");
    });

    float LidHeight => lid.Transform.LocalPosition.Y;

    [Fact]
    public void Animation_moves_from_the_rest_pose_and_fires_its_events()
    {
        using var game = PlayChest();
        Assert.Equal(1, chest.Play("Open"));
        Assert.Empty(log);

        game.Advance(0.25f);
        Assert.Equal(125, LidHeight, 1);
        Assert.False(heap.IsActive);
        Assert.Equal(["creak"], log);

        game.Advance(0.3f);
        Assert.True(heap.IsActive);
        Assert.Equal(["creak", "sparkle"], log);

        game.Advance(1);
        Assert.Equal((160, false), (LidHeight, chest.IsPlaying));
        Assert.Equal(90, lid.Transform.Angles.Z, 1);

        // Properties that the next animation doesn't drive return to their rest pose.
        chest.Play("Close");
        Assert.Equal((160, false), (LidHeight, heap.IsActive));
        Assert.Equal(0, lid.Transform.Angles.Z, 1);
        // Close takes 0.5 seconds, which leaves 0.25 for Wobble: one full loop of 0.2 and one
        // knock, the third log line. Another 0.4 brings Wobble to 0.65, past the loop ends at 0.4
        // and 0.6, hence five lines.
        game.Advance(0.75f);
        Assert.Equal(("Wobble", 3), (chest.Playing, log.Count));
        game.Advance(0.4f);
        Assert.Equal(5, log.Count);

        chest.Reset();
        game.Advance(0.1f);
        Assert.Equal(100, LidHeight);
    }

    [Fact]
    public void A_paused_animation_can_seek_and_resumes_at_its_speed()
    {
        using var game = PlayChest();
        chest.Speed = 0;
        chest.Play("Open");
        chest.JumpTo(0.75f);
        game.Advance(1);
        // Halfway between the keys 50 and 60 gives 100 + 55. The jump passes both calls without
        // firing them, so the log stays empty to the end.
        Assert.Equal(155, LidHeight, 1);
        Assert.True(heap.IsActive);

        chest.Speed = 2;
        // At double speed 0.1 seconds moves the timeline from 0.75 to 0.95, so the height is 100 +
        // 59. Play likewise reports half the length, 0.5.
        game.Advance(0.1f);
        Assert.Equal(159, LidHeight, 1);
        Assert.Empty(log);
        Assert.Equal(0.5f, chest.Play("Open"));
        Assert.Equal(100, LidHeight);
    }

    [Fact]
    public void Auto_playing_animation_restarts_on_activation()
    {
        using var game = PlayChest();
        chest.PlaysWhenShown = "Open";
        chest.Object.SetActive(false);
        chest.Object.SetActive(true);
        game.Advance(0.25f);
        Assert.Equal(125, LidHeight, 1);

        chest.Object.SetActive(false);
        game.Advance(1);
        chest.Object.SetActive(true);
        // Checked without a frame in between: activation itself puts the lid at the first key
        // instead of resuming at 125.
        Assert.Equal(100, LidHeight);
    }
}
