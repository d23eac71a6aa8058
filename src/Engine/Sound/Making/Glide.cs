using System.Globalization;
using Newtonsoft.Json;

namespace Engine;

/// <summary>A recipe value that may change over time: <c>900</c>, or <c>"400>1600"</c> for a rise.</summary>
[JsonConverter(typeof(Reader))]
readonly record struct Glide(float From, float To)
{
    public bool Moves => From != To;

    public static implicit operator Glide(float value) => new(value, value);

    /// <summary>The value at a progress from 0 to 1, interpolated geometrically.</summary>
    public float At(float progress) => Moves ? From * MathF.Pow(To / From, Math.Clamp(progress, 0, 1)) : From;

    sealed class Reader : JsonConverter<Glide>
    {
        public override bool CanWrite => false;

        public override Glide ReadJson(JsonReader reader, Type type, Glide existing, bool hasExisting, JsonSerializer serializer)
        {
            var ends = Convert.ToString(reader.Value, CultureInfo.InvariantCulture)!.Split('>');
            return new Glide(float.Parse(ends[0], CultureInfo.InvariantCulture), float.Parse(ends[^1], CultureInfo.InvariantCulture));
        }

        public override void WriteJson(JsonWriter writer, Glide value, JsonSerializer serializer) => throw new NotSupportedException();
    }
}
