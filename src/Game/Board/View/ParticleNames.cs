namespace TavinWendle;

/// <summary>The particle effects of the board.</summary>
public static class ParticleNames
{
    public const string PieceEstablish = nameof(PieceEstablish);
}
