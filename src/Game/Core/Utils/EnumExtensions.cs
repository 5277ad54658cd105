using System.Runtime.CompilerServices;
using System.Text;

namespace Tarnwick.Core;

/// <summary>Enumerations as sets of flags.</summary>
public static class EnumExtensions
{
    /// <summary>Every bit of the value is set. So 0 is in every set.</summary>
    public static bool Has<T>(this T type, T value) where T : struct, Enum =>
        IsInt<T>() && (Bits(type) & Bits(value)) == Bits(value);

    public static bool Is<T>(this T type, T value) where T : struct, Enum => IsInt<T>() && Bits(type) == Bits(value);

    public static T Add<T>(this T type, T value) where T : struct, Enum
    {
        if (!IsInt<T>())
        {
            return value;
        }
        return FromBits<T>(Bits(type) | Bits(value));
    }

    public static T Remove<T>(this T type, T value) where T : struct, Enum
    {
        if (!IsInt<T>())
        {
            return value;
        }
        return FromBits<T>(Bits(type) & ~Bits(value));
    }

    /// <summary>The names of all members in the set, each followed by a blank.</summary>
    public static string PrettyPrint<T>(this T val) where T : struct, Enum
    {
        StringBuilder text = new();
        foreach (T member in Enum.GetValues<T>())
        {
            if (val.Has(member))
            {
                text.Append(member).Append(' ');
            }
        }
        return text.ToString();
    }

    private static bool IsInt<T>() where T : struct, Enum => Unsafe.SizeOf<T>() == sizeof(int);

    private static int Bits<T>(T value) where T : struct, Enum => Unsafe.As<T, int>(ref value);

    private static T FromBits<T>(int bits) where T : struct, Enum => Unsafe.As<int, T>(ref bits);
}
