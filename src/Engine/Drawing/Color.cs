/*
 * Holds a colour as four floats and turns it to and from text, bytes and vectors. Text goes
 * through TryParse, which asks the name table first and then reads hex digits; Parse wraps it and
 * throws instead of answering false. Blending and multiplying go through Vector4, so alpha is
 * treated like the other three.
 */
using System.Globalization;
using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>Red, green, blue and alpha from 0 to 1. Alpha does not change the other three.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static Color White { get; } = new(1, 1, 1);
    public static Color Black { get; } = new(0, 0, 0);
    public static Color Clear { get; } = new(0, 0, 0, 0);

    /// <summary>
    /// Static initialisers run from top to bottom, so this table must stay below White, Black and
    /// Clear, or it would store them before they are set.
    /// </summary>
    private static readonly Dictionary<string, Color> s_names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = White,
        ["black"] = Black,
        ["clear"] = Clear,
        ["red"] = Bytes(255, 0, 0),
        ["green"] = Bytes(0, 128, 0),
        ["blue"] = Bytes(0, 0, 255),
        ["yellow"] = Bytes(255, 255, 0),
        ["orange"] = Bytes(255, 165, 0),
        ["purple"] = Bytes(128, 0, 128),
        ["brown"] = Bytes(165, 42, 42),
        ["grey"] = Bytes(128, 128, 128),
        ["lime"] = Bytes(0, 255, 0),
        ["cyan"] = Bytes(0, 255, 255),
        ["magenta"] = Bytes(255, 0, 255),
    };

    /// <summary>From 0 for black to 1 for white, as eyes see it.</summary>
    public float Brightness => 0.3f * R + 0.59f * G + 0.11f * B;

    public static Color Bytes(int r, int g, int b, int a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    /// <summary>Reads "#rrggbb", "#rrggbbaa" or a name.</summary>
    public static bool TryParse(string text, out Color color)
    {
        if (s_names.TryGetValue(text, out color))
        {
            return true;
        }
        // The failed lookup has already set color to its default, and a false answer leaves it so.
        if (text.Length is not (7 or 9) || text[0] != '#'
            || !uint.TryParse(text.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint bits))
        {
            return false;
        }
        if (text.Length == 7)
        {
            // "#ff8000" reads as 0xff8000 and becomes 0xff8000ff: six digits get full alpha and
            // then share the path of eight.
            bits = bits << 8 | 0xff;
        }
        color = Bytes((int)(bits >> 24), (int)(bits >> 16 & 0xff), (int)(bits >> 8 & 0xff), (int)(bits & 0xff));
        return true;
    }

    public static Color Parse(string text) =>
        TryParse(text, out Color color) ? color : throw new FormatException($"\"{text}\" is no colour; write #rrggbb or #rrggbbaa");

    public static Color Lerp(Color from, Color to, float share) =>
        FromVector(Vector4.Lerp(from.ToVector(), to.ToVector(), share));

    public static Color operator *(Color a, Color b) => FromVector(a.ToVector() * b.ToVector());

    public Vector4 ToVector() => new(R, G, B, A);

    public static Color FromVector(Vector4 vector) => new(vector.X, vector.Y, vector.Z, vector.W);

    public override string ToString()
    {
        // Adding a half before the cast rounds: 0.5 gives 127.5, then 128, written as 80. Values
        // outside 0 to 1 are cut off here.
        Vector4 bytes = Vector4.Clamp(ToVector(), Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
        return $"#{(int)bytes.X:x2}{(int)bytes.Y:x2}{(int)bytes.Z:x2}{(int)bytes.W:x2}";
    }
}
