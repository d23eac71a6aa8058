/*
 * Keeps a fixed set of cloud pictures moving to the left across its object. BuildLook makes the
 * pictures, WhenActive scatters them over the whole width, and EachFrame moves them and sends
 * those that have left back to the right. Spawn gives a cloud its place and speed in both cases,
 * so pictures are reused and not made anew.
 */
namespace Quenmarsh.Vellacor.Endless.WinStreak;

/// <summary>Clouds that drift across its object from right to left. One that leaves comes back at a new height and speed.</summary>
[Scenery]
public sealed class CloudManager : Component
{
    const int CloudsPerScreen = 10;
    const float MinSpeed = 20;
    const float MaxSpeed = 60;
    const float SpawnPadding = 150;

    static readonly float[] widths = [130, 150, 200, 260];

    (Picture Cloud, float Speed)[] clouds = [];

    float HalfWidth => Object.Transform.Width / 2;

    protected override void BuildLook()
    {
        // The count follows the object's width and drops fractions: an object 1.55 screens wide
        // gets 15 clouds.
        clouds = new (Picture, float)[(int)(CloudsPerScreen * Object.Transform.Width / Screen.Width)];
        for (var i = 0; i < clouds.Length; i++)
        {
            clouds[i].Cloud = Kit.Picture(Object, new CloudArt(widths[i % widths.Length]));
            clouds[i].Cloud.IsDrifting = true;
        }
    }

    protected override void WhenActive()
    {
        for (var i = 0; i < clouds.Length; i++)
            Spawn(i, Chance.Range(-HalfWidth, HalfWidth));
    }

    protected override void EachFrame()
    {
        for (var i = 0; i < clouds.Length; i++)
        {
            var cloud = clouds[i].Cloud.Object.Transform;
            cloud.AnchoredPosition -= new Vector2(clouds[i].Speed * Time.Delta, 0);
            // The extra cloud width lets a cloud leave before it is moved. It returns beyond the
            // right edge by its width and 150 more, so the jump isn't seen.
            if (cloud.AnchoredPosition.X < -HalfWidth - cloud.Width)
                Spawn(i, HalfWidth + SpawnPadding + cloud.Width);
        }
    }

    void Spawn(int index, float x)
    {
        var halfHeight = Object.Transform.Height / 2;
        clouds[index].Cloud.Object.Transform.AnchoredPosition = new Vector2(x, Chance.Range(-halfHeight, halfHeight));
        clouds[index].Speed = Chance.Range(MinSpeed, MaxSpeed);
    }
}
