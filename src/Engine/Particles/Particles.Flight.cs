namespace Engine;

/// <summary>The single particles: how they begin, fly and look.</summary>
partial class Particles
{
    /// <summary>Enough for any page; a mistaken rate must not eat the machine.</summary>
    const int Most = 2000;

    /// <summary>What tumbles is never seen quite from the edge.</summary>
    const float Thinnest = 0.15f;

    Particle[] flying = [];
    int count;
    Vector2 lastPlace;

    /// <summary>Not the game's own generator: what sparkles must not change what is dealt.</summary>
    static RandomSource Dice => Runtime.Current.Part<ParticleRandom>().Source;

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
            ref var particle = ref flying[i];
            var age = particle.Age / particle.Life;
            var size = particle.Size * Effect.SizeByAge(age);
            var alpha = Math.Clamp(Effect.AlphaByAge(age), 0, 1);
            if (size <= 0 || alpha <= 0)
                continue;

            pen.Color = color.WithAlpha((byte)(color.Alpha * alpha));
            canvas.Save();
            canvas.Concat(particle.Matrix(size));
            pen.Draw(particle.Piece, -particle.Piece.Size.Width / 2, -particle.Piece.Size.Height / 2);
            canvas.Restore();
        }

        canvas.Restore();
    }

    /// <param name="share">Where between the bounds of its direction it flies.</param>
    void ThrowOne(float share)
    {
        if (count >= Most || Effect.Pieces.Count == 0)
            return;

        if (count == flying.Length)
            Array.Resize(ref flying, Math.Max(16, 2 * count));

        var dice = Dice;
        var (sin, cos) = MathF.SinCos(Effect.Direction.At(share) * MathF.PI / 180);
        var way = new Vector2(cos, sin);
        flying[count++] = new Particle
        {
            Piece = Effect.Pieces[dice.Range(0, Effect.Pieces.Count)],
            Place = Effect.Area * new Vector2(dice.Value() - 0.5f, dice.Value() - 0.5f) + way * Effect.Distance.At(dice.Value()),
            Speed = way * Effect.Speed.At(dice.Value()),
            Life = Math.Max(0.01f, Effect.Life.At(dice.Value())),
            Size = Effect.Size.At(dice.Value()),
            Angle = Effect.Angle.At(dice.Value()),
            Spin = Effect.Spin.At(dice.Value()),
            Turn = Effect.Tumble == default ? 0 : dice.Value(),
            Tumble = Effect.Tumble.At(dice.Value()),
        };
    }

    void Move(float seconds)
    {
        var fall = new Vector2(0, -Effect.Gravity * seconds);
        var hold = 1 / (1 + Effect.Drag * seconds);
        for (var i = count - 1; i >= 0; i--)
        {
            ref var particle = ref flying[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                // Those behind keep their order, or the cloud would flicker.
                Array.Copy(flying, i + 1, flying, i, --count - i);
                continue;
            }

            particle.Speed = (particle.Speed + fall) * hold;
            particle.Place += particle.Speed * seconds;
            particle.Angle += particle.Spin * seconds;
            particle.Turn += particle.Tumble * seconds;
        }
    }

    /// <summary>Keeps a trail where it was thrown while the object moves on.</summary>
    void Follow()
    {
        if (!Effect.StaysBehind)
            return;

        var place = Object.OnScreen();
        var way = place - lastPlace;
        lastPlace = place;
        for (var i = 0; i < count; i++)
            flying[i].Place -= way;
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
            var (sin, cos) = MathF.SinCos(-Angle * MathF.PI / 180);
            var height = size * Math.Max(Thinnest, MathF.Abs(MathF.Cos(Turn * 2 * MathF.PI)));
            return new SKMatrix(cos * size, -sin * height, Place.X, sin * size, cos * height, -Place.Y, 0, 0, 1);
        }
    }

    sealed class ParticleRandom
    {
        public RandomSource Source { get; } = new(1);
    }
}
