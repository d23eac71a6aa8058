/*
 * Draws one figure from the time alone: Show works out place, size, tilt and sinking anew from the
 * seconds since its jump was due. SetStartPosition must come before MoveTo, because only it sets
 * the step that the jump leaves from. MoveTo then gives the goal, the delay and whether the figure
 * falls. The one thing remembered between calls of Show is hasJumped, which keeps the sound from
 * repeating.
 */
using Quenmarsh.Vellacor.Endless;

namespace LavaQuest;

/// <summary>One figure on the quest: stands, jumps to the next step, or misses it and sinks.</summary>
public sealed class LavaQuestCanvasMainUser : Component
{
    const float SquashSeconds = 0.1f;
    const float MoveDuration = 0.75f;
    const float TurnSeconds = MoveDuration - 0.3f;
    const float LandingSeconds = 0.3f;
    const float SinkSeconds = 1.5f;
    const float JumpHeight = 150;
    const float MaxRotationAngle = 5;
    /// <summary>
    /// The squash takes 0.2 s and the flight 0.75 s, so the landing comes at 0.95 s. A bounce then
    /// lasts until 1.25 s, or the sinking until 2.45 s.
    /// </summary>
    const float JumpStart = 2 * SquashSeconds;
    const float Landing = JumpStart + MoveDuration;

    Picture behind = null!;
    Picture body = null!;
    Picture wave = null!;
    (int Step, QuestSpot Spot) from;
    (int Step, QuestSpot Spot) to;
    float delay;
    float angle;
    bool falls;
    bool hasJumped;

    public SceneObject Body => body;

    public void SetUser(QuestPlayer player, int pose, LavaQuestThemeTypes theme)
    {
        body.Art = player.ToArt(pose);
        behind.Art = new QuestSplashArt(theme, IsInFront: false);
        wave.Art = new QuestSplashArt(theme, IsInFront: true);
    }

    /// <summary>
    /// An endless delay keeps the time since the jump negative, so the figure rests on its spot and
    /// makes no sound until MoveTo is called.
    /// </summary>
    internal void SetStartPosition(int step, QuestSpot spot) => (from, to, hasJumped, delay) = ((step, spot), (step, spot), true, float.PositiveInfinity);

    internal void MoveTo(int step, QuestSpot spot, float afterSeconds, bool willFall)
    {
        (to, delay, falls, hasJumped) = ((step, spot), afterSeconds, willFall, false);
        // Leans to the left or right by an even chance, so that the crowd doesn't tilt as one.
        angle = Chance.Value < 0.5f ? -MaxRotationAngle : MaxRotationAngle;
    }

    /// <param name="time">Since the moves began.</param>
    /// <param name="placeOf">The place of a step at this moment.</param>
    internal void Show(float time, Func<int, QuestSpot> placeOf)
    {
        var since = time - delay;
        if (since >= 0 && !hasJumped)
        {
            hasJumped = true;
            (falls ? AudioEnum.LavaQuestUserFall : AudioEnum.LavaQuestUserJump).Raise();
        }

        // Both places are asked for at each call, so a figure stays on its step even while the
        // steps themselves move.
        var (start, end) = (placeOf(from.Step).On(from.Spot), placeOf(to.Step).On(to.Spot));
        var way = Math.Clamp((since - JumpStart) / MoveDuration, 0, 1);
        var spot = QuestSpot.Between(start, end, falls ? way : Easing.At(Ease.OutSine, way));
        var at = Object.Transform;
        // The arc is zero at both ends and highest halfway: 4 * 150 * 0.5 * 0.5 = 150. Y is
        // negated because spots count downwards and the anchored position upwards.
        at.AnchoredPosition = new Vector2(spot.X, -spot.Y + 4 * JumpHeight * way * (1 - way));
        at.Scale = new Vector3(spot.Scale);

        var (stretch, turn) = Pose(since);
        body.Object.Transform.Scale = new Vector3(stretch, 1);
        body.Object.Transform.Angles = new Vector3(0, 0, turn);
        ShowSinking(falls ? Math.Clamp((since - Landing) / SinkSeconds, 0, 1) : 0);
    }

    protected override void BuildLook()
    {
        Object.Transform.SetAnchor(0, 1);
        Object.Transform.Size = Vector2.Zero;
        behind = Kit.Picture(Object, new QuestSplashArt(LavaQuestThemeTypes.LAVA, IsInFront: false));
        body = Kit.Picture(Object, new QuestPlayerArt("fox", Palette.Orange));
        var (size, foot) = (body.Art!.Size, QuestPlayerArt.Foot);
        // The pivot lies at the foot, so squash and tilt leave the foot in place. It is worked out
        // once from this art, and SetUser doesn't repeat that, so the art it sets must have the
        // same size and foot.
        body.Object.Transform.Pivot = new Vector2(foot.X / size.Width, 1 - foot.Y / size.Height);
        body.Object.Transform.AnchoredPosition = Vector2.Zero;
        body.FillFrom = FillFrom.Top;
        wave = Kit.Picture(Object, new QuestSplashArt(LavaQuestThemeTypes.LAVA, IsInFront: true));
        ShowSinking(0);
    }

    /// <summary>Squash before the jump, a tilt in the air, and a bounce after the landing.</summary>
    (Vector2 Stretch, float Turn) Pose(float since)
    {
        if (since < 0 || since >= Landing + LandingSeconds || (falls && since >= Landing))
            return (Vector2.One, 0);

        if (since < JumpStart)
        {
            // Rises from 0 to 1 in the first 0.1 s and returns to 0 in the next. At the peak the
            // body is 1.2 wide and 0.7 high.
            var squash = since < SquashSeconds ? since / SquashSeconds : 2 - since / SquashSeconds;
            return (new Vector2(1 + 0.2f * squash, 1 - 0.3f * squash), 0);
        }

        if (since < Landing)
        {
            var tilt = Math.Clamp((since - JumpStart) / TurnSeconds, 0, 1);
            return (Vector2.Lerp(new Vector2(0.82f, 1.2f), Vector2.One, tilt), angle * tilt);
        }

        var bounce = (since - Landing) / LandingSeconds;
        var swing = 0.09f * MathF.Sin(2 * MathF.PI * bounce) * (1 - bounce);
        // Starts from the full angle, where the flight ended, and dies out to zero, so there is no
        // jerk at either end.
        return (new Vector2(1 + swing, 1 - swing), angle * (1 - bounce) * MathF.Cos(MathF.PI * bounce));
    }

    /// <summary>The body slides down and is cut off at the surface.</summary>
    void ShowSinking(float share)
    {
        var height = body.Art!.Size.Height;
        // The first moment of sinking drops the body by a quarter of its height at once; halfway
        // through, it is 0.625 down.
        var depth = share == 0 ? 0 : height * (0.25f + 0.75f * share);
        body.Object.Transform.AnchoredPosition = new Vector2(0, -depth);
        body.Object.SetActive(share < 1);
        // Filling from the top, this keeps only what is still above the foot line, so the cut
        // stays at the surface while the body slides down.
        body.FillAmount = share == 0 ? 1 : (QuestPlayerArt.Foot.Y - depth) / height;
        // The splash is fully visible until three quarters of the sinking and then fades: at a
        // share of 0.9 the alpha is 255 * 0.4 = 102.
        var splash = (byte)(share is 0 or 1 ? 0 : 255 * Math.Min(1, 4 * (1 - share)));
        behind.Color = wave.Color = SkiaSharp.SKColors.White.WithAlpha(splash);
    }
}
