namespace Engine;

/// <summary>A camera's projection, computed once for many points.</summary>
readonly struct View
{
    /// <summary>Rays start this far in front of the view centre.</summary>
    const float RayStartDistance = 100;

    /// <summary>The rotation of objects that face the viewer.</summary>
    public static readonly Quaternion Facing = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -MathF.Atan2(Camera.UnitNear, Camera.UnitUp));

    readonly Vector3 middle;
    readonly Vector3 right;
    readonly Vector3 up;
    readonly Vector3 back;
    readonly float zoom;
    readonly Quaternion billboardRotation;
    readonly bool isRotated;

    public View(Vector3 middle, Quaternion rotation, float zoom)
    {
        this.middle = middle;
        this.zoom = zoom;
        right = Vector3.Transform(Vector3.UnitX, rotation) * Camera.UnitAcross;
        up = Vector3.Transform(new Vector3(0, Camera.UnitUp, -Camera.UnitNear), rotation);
        back = Vector3.Transform(new Vector3(0, Camera.UnitNear, Camera.UnitUp) / Camera.UnitAcross, rotation);
        isRotated = rotation != Quaternion.Identity;
        billboardRotation = Quaternion.Inverse(Facing) * Quaternion.Inverse(rotation) * Facing;
    }

    public Vector2 ToScreen(Vector3 place) => Screen.Size / 2 + Project(place - middle);

    /// <summary>The projected plane of an object's parent.</summary>
    public ScreenPlane PlaneAround(SceneObject child)
    {
        var (place, toRight, toUp) = child.Parent?.Transform.Plane ?? (Vector3.Zero, Vector3.UnitX, Vector3.UnitY);
        return new ScreenPlane(ToScreen(place), Project(toRight), Project(toUp));
    }

    /// <summary>The projected plane of an object's camera-facing picture.</summary>
    public ScreenPlane PictureOf(Transform at)
    {
        var (place, toRight, toUp) = at.Plane;
        var (onRight, onUp) = (ProjectFlat(toRight), ProjectFlat(toUp));

        // When flipped, show the front again instead of mirrored text.
        if (onRight.X * onUp.Y < onRight.Y * onUp.X)
            onRight = -onRight;

        return new ScreenPlane(ToScreen(place), onRight, onUp);
    }

    Vector2 Project(Vector3 direction) => new Vector2(Vector3.Dot(direction, right), Vector3.Dot(direction, up)) * zoom;

    Vector2 ProjectFlat(Vector3 direction)
    {
        if (isRotated)
            direction = Vector3.Transform(direction, billboardRotation);

        return new Vector2(direction.X, direction.Y) * zoom;
    }

    /// <summary>Larger values are nearer to the viewer.</summary>
    public float Nearness(Vector3 place) => Vector3.Dot(place - middle, back);

    public Ray ToRay(Vector2 screenPoint)
    {
        var direction = (screenPoint - Screen.Size / 2) / (zoom * Camera.UnitAcross * Camera.UnitAcross);
        return new Ray(middle + right * direction.X + up * direction.Y + back * RayStartDistance, -back);
    }
}
