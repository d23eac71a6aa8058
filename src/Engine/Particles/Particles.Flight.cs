/*
 * Holds the live particles in an array whose first count entries are in use, oldest first. EmitOne
 * appends one, Move ages them all and closes the gaps left by those that expire, and Draw paints
 * them in array order. Places are relative to the centre of the object with y up, and are turned
 * into the canvas's downward y only when drawing. For effects that stay behind, CompensateMovement
 * has to shift the places by the object's own movement before each step.
 */
namespace Engine;

/// <summary>Emits, moves and draws the individual particles.</summary>
partial class Particles
{
    /// <summary>Limits the cost of a mistaken rate.</summary>
    const int MaxParticles = 2000;

    /// <summary>Tumbling particles never become completely flat.</summary>
    const float MinTumbleScale = 0.15f;

    /// <summary>
    /// Grows from 16 by doubling and is never shrunk; entries from count onwards are leftovers and
    /// must not be read.
    /// </summary>
    Particle[] live = [];
    int count;
    Vector2 lastPlace;

    /// <summary>A separate generator, so that effects don't change the deals.</summary>
    static RandomSource Random => Runtime.Current.Part<ParticleRandom>().Source;

    protected override void Draw(Pen pen)
    {
        if (count == 0)
            return;

        var canvas = pen.Canvas;
        var color = pen.Color;
        canvas.Save();
        canvas.Translate(pen.Size.Width / 2 + Offset.X, pen.Size.Height / 2 - Offset.Y);
        for (var i = 0; i < count; i++)
        {
            ref var particle = ref live[i];
            // Stays below 1, because Move removes a particle as soon as its age reaches its life.
            var age = particle.Age / particle.Life;
            var size = particle.Size * Effect.SizeByAge(age);
            var alpha = Math.Clamp(Effect.AlphaByAge(age), 0, 1);
            if (size <= 0 || alpha <= 0)
                continue;

            // Multiplies with the pen's own alpha: 128 at half alpha gives 64.
            pen.Color = color.WithAlpha((byte)(color.Alpha * alpha));
            canvas.Save();
            canvas.Concat(particle.Matrix(size));
            // Centred on the origin, so the matrix turns and scales the piece around its middle.
            pen.Draw(particle.Piece, -particle.Piece.Size.Width / 2, -particle.Piece.Size.Height / 2);
            canvas.Restore();
        }

        canvas.Restore();
    }

    /// <param name="share">The position within the direction range, from 0 to 1.</param>
    void EmitOne(float share)
    {
        if (count >= MaxParticles || Effect.Pieces.Count == 0)
            return;

        if (count == live.Length)
            Array.Resize(ref live, Math.Max(16, 2 * count));

        var random = Random;
        var (sin, cos) = MathF.SinCos(Effect.Direction.At(share) * MathF.PI / 180);
        var way = new Vector2(cos, sin);
        // The random numbers are drawn in the order written, so reordering these lines changes how
        // effects look. The minimum life keeps the division by Life in Draw valid.
        live[count++] = new Particle
        {
            Piece = Effect.Pieces[random.Range(0, Effect.Pieces.Count)],
            Place = Effect.Area * new Vector2(random.Value() - 0.5f, random.Value() - 0.5f) + way * Effect.Distance.At(random.Value()),
            Speed = way * Effect.Speed.At(random.Value()),
            Life = Math.Max(0.01f, Effect.Life.At(random.Value())),
            Size = Effect.Size.At(random.Value()),
            Angle = Effect.Angle.At(random.Value()),
            Spin = Effect.Spin.At(random.Value()),
            Turn = Effect.Tumble == default ? 0 : random.Value(),
            Tumble = Effect.Tumble.At(random.Value()),
        };
    }

    void Move(float seconds)
    {
        var fall = new Vector2(0, -Effect.Gravity * seconds);
        // Stays between 0 and 1 however long the frame is, so drag can't reverse the speed. With a
        // drag of 1, 60 frames of 1/60 s leave (60/61)^60, about 0.37.
        var damping = 1 / (1 + Effect.Drag * seconds);
        // Runs backwards, so that a removal shifts only particles that have already been moved.
        for (var i = count - 1; i >= 0; i--)
        {
            ref var particle = ref live[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                // Keep the draw order, or the effect flickers.
                Array.Copy(live, i + 1, live, i, --count - i);
                // With 5 particles and i = 2, count became 4 and entries 3 and 4 moved down by
                // one. The reference now shows the former entry 3, which must not be moved twice.
                continue;
            }

            particle.Speed = (particle.Speed + fall) * damping;
            particle.Place += particle.Speed * seconds;
            particle.Angle += particle.Spin * seconds;
            particle.Turn += particle.Tumble * seconds;
        }
    }

    /// <summary>Keeps trail particles in place while the object moves.</summary>
    void CompensateMovement()
    {
        if (!Effect.StaysBehind)
            return;

        var place = Object.OnScreen();
        var way = place - lastPlace;
        lastPlace = place;
        // If the object went 10 to the right, each place drops by 10 and the particle stays where
        // it was on screen.
        for (var i = 0; i < count; i++)
            live[i].Place -= way;
    }

    struct Particle
    {
        public Art Piece;
        public Vector2 Place;
        public Vector2 Speed;
        public float Age;
        public float Life;
        public float Size;
        public float Angle;
        public float Spin;
        public float Turn;
        public float Tumble;

        public readonly SKMatrix Matrix(float size)
        {
            // The angle is negated because the canvas's y points down, while angles count
            // anticlockwise.
            var (sin, cos) = MathF.SinCos(-Angle * MathF.PI / 180);
            // Turn counts whole turns: 0 gives full height, while 0.25 gives a cosine of 0 and is
            // held at the minimum.
            var height = size * Math.Max(MinTumbleScale, MathF.Abs(MathF.Cos(Turn * 2 * MathF.PI)));
            return new SKMatrix(cos * size, -sin * height, Place.X, sin * size, cos * height, -Place.Y, 0, 0, 1);
        }
    }

    sealed class ParticleRandom
    {
        public RandomSource Source { get; } = new(1);
    }
}
