/*
 * Builds the wheel's pictures and moves them. The other half of the class calls ShowSectors and
 * SetAngle when it fills or turns the wheel, and Tick when a peg passes the pointer. The lamps run
 * on a timer, and Tick pushes them on as well, so they chase faster while the wheel turns.
 */
namespace Quenmarsh.Vellacor.Endless;

partial class SpinCreatorUI
{
    const float ItemRadius = 272;
    const float PointerHeight = 462;
    const float PointerFlickDegrees = 22;
    const float LampSeconds = 0.4f;

    readonly List<SceneObject> litLamps = [];
    Picture face;
    Picture pointer;
    SceneObject itemLayer;
    int lampPhase;

    protected override void BuildLook()
    {
        // Pictures are added from back to front: prizes lie over the face, and the hub and pointer
        // over both.
        Kit.Picture(Object, new WheelRimArt());
        face = Kit.Picture(Object, new WheelFaceArt(8));
        itemLayer = Object.AddChild("Prizes");
        for (var i = 0; i < WheelRimArt.Lamps; i++)
        {
            litLamps.Add(Kit.Picture(Object, new LitLampArt()));
            litLamps[i].Transform.AnchoredPosition = WheelRimArt.LampAt(i);
        }

        Kit.Picture(Object, new WheelHubArt());
        pointer = Kit.Picture(Object, new WheelPointerArt());
        pointer.Object.Transform.AnchoredPosition = new Vector2(0, PointerHeight);
        // Every lit lamp has just been added, so this first step hides half of them before the
        // timer starts.
        ChaseLamps();
    }

    protected override void WhenActive() => Tweens.Every(this, LampSeconds, ChaseLamps).UntilHidden();

    void ShowSectors(int count)
    {
        face.Object.SetActive(count > 0);
        // At least one sector even when the face is hidden, because WheelFaceArt divides by the
        // count.
        face.Art = new WheelFaceArt(Math.Max(1, count));
    }

    /// <summary>The prizes ride along, but stay upright.</summary>
    void SetAngle(float angle)
    {
        Angle = angle;
        // Negative because Angle counts clockwise, while the scene's angles grow the other way.
        face.Object.Transform.Angles = new Vector3(0, 0, -angle);
        foreach (var item in spawnedItems)
        {
            // Zero degrees is the top: an item at 90 with the wheel at 270 gives 360, so it sits
            // at (0, 272), under the pointer.
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(angle + item.Degree));
            item.Object.Transform.AnchoredPosition = ItemRadius * new Vector2(sin, cos);
        }
    }

    void ChaseLamps()
    {
        lampPhase++;
        // Every second lamp is lit, and each phase swaps the halves. With 24 lamps the pattern
        // also closes between the last and the first.
        for (var i = 0; i < litLamps.Count; i++)
            litLamps[i].SetActive((i + lampPhase) % 2 == 0);
    }

    void Tick()
    {
        Kit.SoundPlayer(this, "count");
        ChaseLamps();
        // Ends a flick that is still swinging back, which would otherwise fight the new one over
        // the pointer's angle.
        Tweens.KillOf(pointer);
        pointer.Object.Transform.Angles = new Vector3(0, 0, PointerFlickDegrees);
        pointer.TurnTo(Vector3.Zero, 0.2f).With(Ease.OutBack, Motions.Overshoot);
    }
}
