namespace Engine;

/// <summary>What a camera sees in this moment, worked out once for many points.</summary>
readonly struct View
{
    /// <summary>The start of a line of sight lies this far before the world's middle.</summary>
    const float Before = 100;

    /// <summary>The turn of things that face the viewer.</summary>
    public static readonly Quaternion Facing = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -MathF.Atan2(Camera.UnitNear, Camera.UnitUp));

    readonly Vector3 middle;
    readonly Vector3 right;
    readonly Vector3 up;
    readonly Vector3 back;
    readonly float zoom;
    readonly Quaternion flatTurn;
    readonly bool isTurned;

    public View(Vector3 middle, Quaternion turn, float zoom)
    {
        this.middle = middle;
        this.zoom = zoom;
        right = Vector3.Transform(Vector3.UnitX, turn) * Camera.UnitAcross;
        up = Vector3.Transform(new Vector3(0, Camera.UnitUp, -Camera.UnitNear), turn);
        back = Vector3.Transform(new Vector3(0, Camera.UnitNear, Camera.UnitUp) / Camera.UnitAcross, turn);
        isTurned = turn != Quaternion.Identity;
        flatTurn = Quaternion.Inverse(Facing) * Quaternion.Inverse(turn) * Facing;
    }

    public Vector2 ToScreen(Vector3 place) => Screen.Size / 2 + Project(place - middle);

    /// <summary>How the plane shows in which an object lies: that of its parent.</summary>
    public ScreenPlane PlaneAround(SceneObject child)
    {
        var (place, toRight, toUp) = child.Parent?.Transform.Plane ?? (Vector3.Zero, Vector3.UnitX, Vector3.UnitY);
        return new ScreenPlane(ToScreen(place), Project(toRight), Project(toUp));
    }

    /// <summary>How a picture of the object shows, which stands upright before the usual view, whatever way that looks.</summary>
    public ScreenPlane PictureOf(Transform at)
    {
        var (place, toRight, toUp) = at.Plane;
        var (onRight, onUp) = (ProjectFlat(toRight), ProjectFlat(toUp));

        // Turned over, it shows its front again instead of mirrored writing.
        if (onRight.X * onUp.Y < onRight.Y * onUp.X)
            onRight = -onRight;

        return new ScreenPlane(ToScreen(place), onRight, onUp);
    }

    Vector2 Project(Vector3 way) => new Vector2(Vector3.Dot(way, right), Vector3.Dot(way, up)) * zoom;

    Vector2 ProjectFlat(Vector3 way)
    {
        if (isTurned)
            way = Vector3.Transform(way, flatTurn);

        return new Vector2(way.X, way.Y) * zoom;
    }

    /// <summary>Larger ones are nearer to the viewer.</summary>
    public float Nearness(Vector3 place) => Vector3.Dot(place - middle, back);

    public Ray ToRay(Vector2 screenPoint)
    {
        var way = (screenPoint - Screen.Size / 2) / (zoom * Camera.UnitAcross * Camera.UnitAcross);
        return new Ray(middle + right * way.X + up * way.Y + back * Before, -back);
    }
}
