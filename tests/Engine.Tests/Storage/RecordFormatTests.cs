/*
 * Checks the binary format that stores object graphs: exact round trips, reading after the record
 * types have changed, and the response to bad bytes. The stored bytes begin with eight that belong
 * to the seal, followed by the content. A test that alters bytes and leaves the seal as it was
 * checks the detection of damage, while one that seals the altered content again reaches the
 * reader behind it. The nested types supply the graphs, with Old and New as two versions of one
 * record.
 */
using System.Runtime.Serialization;
using System.Text;

namespace Engine.Tests.Storage;

public sealed class RecordFormatTests
{
    static readonly RecordFormat format = new(typeof(Player));

    [Fact]
    public void An_object_graph_round_trips()
    {
        // This goal is put in both Current and Goals, and the player later refers to itself, so
        // references must be stored as identities and a cycle must end.
        var target = new Goal { Number = 7 };
        // The values are hard cases: the name ends in half a surrogate pair, which UTF-8 cannot
        // express, and the others include NaN, a null list entry and extremes of their types.
        var player = new Player
        {
            Name = "Zoë \ud800",
            Revision = long.MinValue,
            Price = 0.1f,
            Cost = double.NaN,
            Since = new DateTime(2024, 5, 1, 10, 0, 0, DateTimeKind.Local),
            Current = target,
            Goals = [target, null, new Goal { Number = -1 }],
            Sounds = new() { [Tone.High] = 3 },
            Levels = new() { [500] = new() { 1, 2 } },
            Prices = [1.5f, float.MaxValue],
            None = null,
            Discount = null,
            Tone = Tone.Low,
        };
        player.Self = player;
        player.SetHidden(int.MinValue);

        var back = (Player)format.Read(format.Write(player));

        // Tuples are compared with Equals, for which NaN equals NaN, unlike with the == operator.
        Assert.Equal((player.Name, player.Revision, player.Price, player.Cost, player.Since), (back.Name, back.Revision, back.Price, back.Cost, back.Since));
        // Equality of DateTime ignores Kind, so it needs its own check.
        Assert.Equal(DateTimeKind.Local, back.Since.Kind);
        Assert.Equal((int.MinValue, Tone.Low, null), (back.GetHidden(), back.Tone, back.Discount));
        Assert.Equal(-1, back.Goals![2]!.Number);
        Assert.Null(back.Goals[1]);
        Assert.Same(back.Current, back.Goals[0]);
        Assert.Same(back, back.Self);
        Assert.Equal(3, back.Sounds![Tone.High]);
        Assert.Equal([1, 2], back.Levels![500]);
        Assert.Equal(player.Prices, back.Prices);
        Assert.Null(back.None);
        Assert.Empty(back.Empty!);
        // The initial value of Memory is 1. Reading 0 shows that the field is not stored and that
        // objects are made without running their initialisers.
        Assert.Equal(0, back.Memory);
    }

    [Fact]
    public void An_older_save_is_read_by_the_changed_records()
    {
        var shared = new Old.Part { Size = 5 };
        // The shared part also sits inside Gone, a field that New.Save lacks. Its data must still
        // be followed when the field is dropped, or Part and Parts could lose the object they
        // refer to.
        var bytes = new RecordFormat(typeof(Old.Save)).Write(new Old.Save { Gone = new() { Part = shared, Others = [new(), shared] }, Part = shared, Parts = [shared] });

        // Latin-1 maps each byte to one character and back, so binary content survives the text
        // replacement. Old and New are equally long, so no length changes. The first eight bytes
        // are left out because Seal makes them anew for the changed content.
        var text = Encoding.Latin1.GetString(bytes.AsSpan(8)).Replace("Tests+Old+", "Tests+New+");
        var back = (New.Save)new RecordFormat(typeof(New.Save)).Read(RecordFormat.Seal(Encoding.Latin1.GetBytes(text)));

        Assert.Equal(5, back.Part!.Size);
        Assert.Same(back.Part, back.Parts![0]);
        // Fields that the older save lacks end up as 0 and null, not as their initial values of 1
        // and an empty list.
        Assert.Equal((0, null), (back.Added, back.AddedList));
    }

    [Fact]
    public void Damage_is_always_the_same_kind_of_error()
    {
        var bytes = format.Write(new Player { Goals = [new(), null], Sounds = new() { [Tone.High] = 1 }, Cost = 2 });
        Assert.Throws<SerializationException>(() => format.Read([.. bytes, 0]));

        for (var i = 0; i < bytes.Length; i++)
        {
            // Cuts the data at each possible length, including zero.
            Assert.Throws<SerializationException>(() => format.Read(bytes.AsSpan(0, i)));

            var flipped = bytes.ToArray();
            flipped[i] ^= 1;
            Assert.Throws<SerializationException>(() => format.Read(flipped));
        }
    }

    [Fact]
    public void Forged_bytes_never_create_unknown_types()
    {
        // Drops the old seal. Each forged content is sealed again below, so that it passes the
        // check and tests the reader itself.
        var content = format.Write(new Player { Goals = [new(), null], Sounds = new() { [Tone.High] = 1 }, Cost = 2 })[8..];
        for (var i = 0; i < content.Length; i++)
        {
            for (var value = 0; value < 256; value++)
            {
                var forged = content.ToArray();
                forged[i] = (byte)value;
                // Some forgeries are still readable, such as the one that puts the original value
                // back, so success is allowed; only the kind of error is fixed.
                if (Record.Exception(() => format.Read(RecordFormat.Seal(forged))) is { } error)
                    Assert.IsType<SerializationException>(error);
            }
        }
    }

    enum Tone : byte { Low, High }

    class Human
    {
        /// <summary>
        /// A private field of a base class, which must be stored like the public ones.
        /// </summary>
        int hidden;

        public string? Name = "set by the constructor";

        public int GetHidden() => hidden;

        public void SetHidden(int value) => hidden = value;
    }

    /// <summary>
    /// Several initial values differ from those in the round trip, such as Discount with 1 against
    /// null and Tone with High against Low. A field that was skipped in reading would therefore be
    /// noticed.
    /// </summary>
    sealed class Player : Human
    {
        public long Revision;
        public float Price;
        public double? Cost;
        public double? Discount = 1;
        public DateTime Since;
        public Tone Tone = Tone.High;
        public Goal? Current;
        public List<Goal?>? Goals;
        public Dictionary<Tone, int>? Sounds;
        public Dictionary<int, List<int>>? Levels;
        public float[]? Prices;
        public Player? Self;
        public List<string>? None = [];
        public List<string>? Empty = [];

        [NonSerialized] public int Memory = 1;
    }

    sealed class Goal
    {
        internal int Number;
    }

    static class Old
    {
        public sealed class Save
        {
            public Removed? Gone;
            public Part? Part;
            public List<Part>? Parts;
        }

        public sealed class Removed
        {
            public Part? Part;
            public List<Part>? Others;
        }

        public sealed class Part
        {
            public int Size;
        }
    }

    static class New
    {
        public sealed class Save
        {
            public int Added = 1;
            public List<Part>? AddedList = [];
            public Part? Part = new();
            public List<Part>? Parts = [];
        }

        public sealed class Part
        {
            public int Size = 1;
        }
    }
}
