namespace Engine;

/// <summary>
/// An object's position, rotation, scale and, in the interface, its rectangle. Board objects are rectangles without size. y points up;
/// the interface uses 1080 × 1920 units.
/// </summary>
public sealed class Transform
{
    readonly SceneObject owner;
    Vector2 anchorMin = new(0.5f);
    Vector2 anchorMax = new(0.5f);
    Vector2 pivot = new(0.5f);
    Vector2 anchored;
    Vector2 sizeDelta;
    float depth;
    Quaternion rotation = Quaternion.Identity;
    Vector3 scale = Vector3.One;

    internal Transform(SceneObject owner) => this.owner = owner;

    // ---- position, rotation, scale

    /// <summary>The world position.</summary>
    public Vector3 Position
    {
        get => ToWorld(Vector3.Zero);
        set => LocalPosition = Parent?.ToLocal(value) ?? value;
    }

    /// <summary>The position relative to the parent's pivot.</summary>
    public Vector3 LocalPosition
    {
        get => new(AnchorPoint + anchored, depth);
        set
        {
            anchored = new Vector2(value.X, value.Y) - AnchorPoint;
            depth = value.Z;
            Moved();
        }
    }

    public Quaternion LocalRotation
    {
        get => rotation;
        set
        {
            rotation = value;
            Moved();
        }
    }

    /// <summary>Rotation relative to the parent, in degrees around x, y and z.</summary>
    public Vector3 Angles
    {
        get => ToAngles(rotation);
        set => LocalRotation = FromAngles(value);
    }

    public Quaternion Rotation
    {
        get => Parent is { } parent ? parent.Rotation * rotation : rotation;
        set => LocalRotation = Parent is { } parent ? Quaternion.Inverse(parent.Rotation) * value : value;
    }

    /// <summary>Scale relative to the parent.</summary>
    public Vector3 Scale
    {
        get => scale;
        set
        {
            scale = value;
            Moved();
        }
    }

    public Vector3 WorldScale => Parent is { } parent ? parent.WorldScale * scale : scale;

    // ---- the rectangle

    /// <summary>Lower left corner of the anchors, as shares of the parent's rectangle.</summary>
    public Vector2 AnchorMin
    {
        get => anchorMin;
        set => Reshape(ref anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => anchorMax;
        set => Reshape(ref anchorMax, value);
    }

    /// <summary>The point of the rectangle that its position refers to, as fractions of its size.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set => Reshape(ref pivot, value);
    }

    /// <summary>Position of the pivot relative to the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get => anchored;
        set
        {
            if (anchored == value)
                return;

            anchored = value;
            Moved();
        }
    }

    /// <summary>Size beyond what the anchors span; the size itself where they meet in one point.</summary>
    public Vector2 SizeDelta
    {
        get => sizeDelta;
        set => Reshape(ref sizeDelta, value);
    }

    public Vector2 Size
    {
        get => sizeDelta + Stretch;
        set => SizeDelta = value - Stretch;
    }

    public float Width
    {
        get => Size.X;
        set => Size = Size with { X = value };
    }

    public float Height
    {
        get => Size.Y;
        set => Size = Size with { Y = value };
    }

    /// <summary>Lower left corner of the rectangle, relative to the pivot.</summary>
    public Vector2 Corner => -pivot * Size;

    /// <summary>Both anchors at one point of the parent, (0, 0) being its lower left corner.</summary>
    public void SetAnchor(float x, float y)
    {
        AnchorMin = new Vector2(x, y);
        AnchorMax = new Vector2(x, y);
    }

    /// <summary>Spans the whole parent, but for a margin.</summary>
    public void Fill(float margin = 0)
    {
        AnchorMin = Vector2.Zero;
        AnchorMax = Vector2.One;
        Pivot = new Vector2(0.5f);
        AnchoredPosition = Vector2.Zero;
        SizeDelta = new Vector2(-2 * margin);
    }

    /// <summary>Places the rectangle from the parent's upper left corner, y down.</summary>
    public void PlaceAt(float x, float y, float width, float height)
    {
        SetAnchor(0, 1);
        SizeDelta = new Vector2(width, height);
        AnchoredPosition = new Vector2(x + width * pivot.X, -y - height * (1 - pivot.Y));
    }

    // ---- conversions

    public Vector3 ToWorld(Vector3 local)
    {
        for (var at = this; at is not null; at = at.Parent)
            local = Vector3.Transform(local * at.scale, at.rotation) + at.LocalPosition;

        return local;
    }

    public Vector3 ToLocal(Vector3 world)
    {
        if (Parent is { } parent)
            world = parent.ToLocal(world);

        var turned = Vector3.Transform(world - LocalPosition, Quaternion.Inverse(rotation));
        return new Vector3(Divide(turned.X, scale.X), Divide(turned.Y, scale.Y), Divide(turned.Z, scale.Z));
    }

    public static Quaternion FromAngles(Vector3 degrees)
    {
        var radians = degrees * (MathF.PI / 180);
        return Quaternion.CreateFromYawPitchRoll(radians.Y, radians.X, radians.Z);
    }

    public static Vector3 ToAngles(Quaternion turn)
    {
        var sinX = Math.Clamp(2 * (turn.W * turn.X - turn.Y * turn.Z), -1, 1);
        var x = MathF.Asin(sinX);
        var y = MathF.Atan2(2 * (turn.W * turn.Y + turn.X * turn.Z), 1 - 2 * (turn.X * turn.X + turn.Y * turn.Y));
        var z = MathF.Atan2(2 * (turn.W * turn.Z + turn.X * turn.Y), 1 - 2 * (turn.X * turn.X + turn.Z * turn.Z));
        return new Vector3(x, y, z) * (180 / MathF.PI);
    }

    /// <summary>The world position and the world vectors of the local x and y axes.</summary>
    internal (Vector3 Place, Vector3 Right, Vector3 Up) Plane
    {
        get
        {
            var (place, right, up) = (Vector3.Zero, Vector3.UnitX, Vector3.UnitY);
            for (var at = this; at is not null; at = at.Parent)
            {
                (place, right, up) = (place * at.scale, right * at.scale, up * at.scale);
                if (at.rotation != Quaternion.Identity)
                {
                    place = Vector3.Transform(place, at.rotation);
                    right = Vector3.Transform(right, at.rotation);
                    up = Vector3.Transform(up, at.rotation);
                }

                place += at.LocalPosition;
            }

            return (place, right, up);
        }
    }

    internal (Vector3 Position, Quaternion Rotation, Vector3 Scale) WorldPlace
    {
        get => (Position, Rotation, WorldScale);
        set
        {
            Position = value.Position;
            Rotation = value.Rotation;
            var above = Parent?.WorldScale ?? Vector3.One;
            Scale = new Vector3(Divide(value.Scale.X, above.X), Divide(value.Scale.Y, above.Y), Divide(value.Scale.Z, above.Z));
        }
    }

    /// <summary>Its size follows that of the parent.</summary>
    internal bool IsStretched => anchorMin != anchorMax;

    Transform? Parent => owner.parent?.Transform;

    Vector2 Stretch => anchorMin == anchorMax || Parent is not { } parent ? Vector2.Zero : (anchorMax - anchorMin) * parent.Size;

    /// <summary>The anchors' point that the pivot is measured from, relative to the parent's pivot.</summary>
    Vector2 AnchorPoint
    {
        get
        {
            if (Parent is not { } parent)
                return Vector2.Zero;

            var size = parent.Size;
            return size == Vector2.Zero ? Vector2.Zero : size * (anchorMin + (anchorMax - anchorMin) * pivot - parent.pivot);
        }
    }

    static float Divide(float value, float by) => by == 0 ? 0 : value / by;

    void Reshape(ref Vector2 field, Vector2 value)
    {
        if (field == value)
            return;

        field = value;
        owner.World.LayoutChanged(owner);
    }

    void Moved() => owner.Redraw();
}
