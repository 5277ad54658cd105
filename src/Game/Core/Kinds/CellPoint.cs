using System.Text.Json.Serialization;

namespace TavinWendle;

/// <summary>One cell of the board: column and row, counted from 0.</summary>
[method: JsonConstructor]
public readonly struct CellPoint(int x, int y) : IEquatable<CellPoint>
{
    public readonly int x = x;
    public readonly int y = y;

    public static CellPoint Zero => default;

    /// <summary>Not left of or below the board. How far the board reaches, only the board knows.</summary>
    public bool IsValid => x >= 0 && y >= 0;

    public static bool operator ==(CellPoint left, CellPoint right) => left.Equals(right);

    public static bool operator !=(CellPoint left, CellPoint right) => !left.Equals(right);

    public static float SqrMagnitude(CellPoint from, CellPoint to)
    {
        int dx = from.x - to.x;
        int dy = from.y - to.y;
        return (dx * dx) + (dy * dy);
    }

    public bool Equals(CellPoint other) => x == other.x && y == other.y;

    public override bool Equals(object? obj) => obj is CellPoint other && Equals(other);

    public override int GetHashCode() => (x * 397) ^ y;

    public override string ToString() => $"[{x},{y}]";

    /// <summary>A copy held on its own, as the key of a soul.</summary>
    public object Clone() => this;
}
