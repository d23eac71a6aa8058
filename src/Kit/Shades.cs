namespace UiKit;

/// <summary>Derives lighter and darker shades from a base colour.</summary>
public static class Shades
{
    const float Yellow = 70, Violet = 262;

    extension(SKColor color)
    {
        /// <summary>How bright the colour looks, from 0 to 1.</summary>
        public float Luminance => (0.299f * color.Red + 0.587f * color.Green + 0.114f * color.Blue) / 255;

        public SKColor Fade(float alpha) => color.WithAlpha((byte)MathF.Round(alpha * 255));

        public SKColor Mix(SKColor other, float share) => new(
            Between(color.Red, other.Red, share),
            Between(color.Green, other.Green, share),
            Between(color.Blue, other.Blue, share),
            Between(color.Alpha, other.Alpha, share));

        public SKColor Light(float share) => color.Mix(SKColors.White.WithAlpha(color.Alpha), share);

        /// <summary>Darkens and shifts the hue towards violet, because mixing in black looks muddy.</summary>
        public SKColor Dark(float share)
        {
            color.ToHsl(out var hue, out var saturation, out var lightness);
            hue = (hue + 360 + TurnToViolet(hue) * share) % 360;
            return SKColor.FromHsl(hue, saturation * (1 - 0.12f * share), lightness * (1 - 0.86f * share), color.Alpha);
        }
    }

    static float TurnToViolet(float hue) => hue switch
    {
        < Yellow => -26,
        < Violet => MathF.Min(30, Violet - hue),
        _ => -MathF.Min(20, hue - Violet),
    };

    static byte Between(byte from, byte to, float share) => (byte)(from + (to - from) * share);
}
