namespace TavinWendle;

/// <summary>Whether a soul travels with the piece on its cell or stays with the cell.</summary>
[Flags]
public enum SoulDependency
{
    Piece = 1,
    Independence = 2,
}
